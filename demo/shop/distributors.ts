import { distributors } from '../seed/distributors'
import { perSite } from '../site'

/** Who sells for the site, or asked to, by uid. */
export const distributorsOf = perSite(distributors)
