/*
 * Gives a member their site power for the asked type, and a caller without a member an empty
 * object.
 */
import { type Paths, ok } from '../call'
import { sitePowerOf } from '../members/rights'

export const rights: Paths = {
  'vyapi/common/userComSitePower': ({ member, fields }) =>
    ok(member ? sitePowerOf(member, Number(fields.t_type)) : {}),
}
