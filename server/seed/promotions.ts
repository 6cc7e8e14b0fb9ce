import { seed } from '../core/database'

/** Products at a reduced price that are offered on a page of their own. */
interface Promotion {
  id: string
  name: string
  /** ids of its products */
  goods: string[]
}

declare module '../core/database' {
  interface Database {
    promotions: Promotion[]
  }
}

export const festival = '1840000000000000001'

seed('promotions', ({ supplies }) => [
  { id: festival, name: '年货节', goods: supplies.filter(one => one.originalPrice && /produce/.test(one.agriculturalMaterialsPhoto)).map(one => one.id) },
])
