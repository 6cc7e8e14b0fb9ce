import { deletedWithAccount } from '../core/closing'
import { seed } from '../core/database'

declare module '../core/database' {
  interface Database {
    /** the newest first */
    searches: { id: string; searchTerm: string; createBy: string }[]
    /** cities that users picked, the newest first */
    cityPicks: { id: string; name: string; createBy: string }[]
  }
}

seed('searches', () => [])
deletedWithAccount('searches')

seed('cityPicks', () => [])
deletedWithAccount('cityPicks')
