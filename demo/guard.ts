import { declared } from './declared'
import { perSite, type Site } from './site'

/** Each guarded call needs a fresh token, which is good for one call. */
export const csrfTokens = perSite(() => new Set<string>())

/** Whether the call has a valid token, which is then used up, or needs none. */
export const csrfPasses = (site: Site, path: string, headers: Headers) =>
  !declared.get(path)?.csrf || csrfTokens(site).delete(headers.get('X-CSRF-TOKEN') ?? '')
