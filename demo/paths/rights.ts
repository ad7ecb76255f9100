import { type Paths, ok } from '../call'
import { sitePowerOf } from '../rights'

export const rights: Paths = {
  'vyapi/common/userComSitePower': ({ member }) => ok(member ? sitePowerOf(member) : {}),
}
