/** Stands for the site's own address until an answer leaves: a site doesn't know where it is served. */
export const siteAddress = 'site://'

/** Address of a file of this site, as answers carry it: `publicFile('avatar/林小满.svg')`. */
export const publicFile = (path: string) => `${siteAddress}public/${path}`
