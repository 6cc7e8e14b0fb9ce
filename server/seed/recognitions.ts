import { deletedWithAccount } from '../core/closing'
import { daysAgo, seed } from '../core/database'
import { people } from './users'

declare module '../core/database' {
  interface Database {
    /** photos of crops that users had recognised, newest first */
    recognitions: { id: string; createBy: string; image: string; createTime: string }[]
  }
}

seed('recognitions', () => ([
  [1, 'places/field-wheat'], [1, 'produce/tomato'], [4, 'places/field-corn'], [4, 'produce/cucumber'], [4, 'produce/garlic'], [19, 'places/orchard'],
] satisfies [number, string][]).map(([days, picture], index) =>
  ({ id: `187000000000000${String(99 - index).padStart(4, '0')}`, createBy: people.farmer.id, image: `/${picture}.svg`, createTime: daysAgo(days) })))

deletedWithAccount('recognitions')
