import type { PageTable } from '@/kit/route'
import * as features from './features'
import type { LoadedPages } from './pages'

type Features = typeof features
type AddressesOf<Feature> = Feature extends PageTable ? keyof Feature : never

declare module '@/kit/route' {
  interface App {
    features: AddressesOf<Features[keyof Features]>
  }
}

/** The pages of each feature. */
export const tables: PageTable[] = Object.values(features)
export const pages: LoadedPages = Object.assign({}, ...tables)
