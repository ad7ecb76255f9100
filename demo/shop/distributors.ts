import { distributors } from '../seed/distributors'
import { perSite } from '../site'

/** Members who sell for the site, or have asked to, by uid. */
export const distributorsOf = perSite(distributors)
