/*
 * Makes a random token for each call and remembers it in the site's `csrfTokens`.
 */
import { randomUUID } from 'node:crypto'
import { type Paths, ok } from '../call'

export const csrf: Paths = {
  'vyapi/csrf/getToken': ({ site }) => {
    const csrf_token = randomUUID()
    site.csrfTokens.add(csrf_token)
    return ok({ csrf_token })
  },
}
