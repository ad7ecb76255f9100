/** Resolves once the site's settings have been asked for and it is known who is logged in. Never rejects. */
let finish = () => {}
export const launched = new Promise<void>(resolve => (finish = resolve))
export const markLaunched = () => finish()
