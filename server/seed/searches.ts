import { removedOnClosing } from '../core/closing'
import { seed } from '../core/village'

declare module '../core/village' {
  interface Village {
    /** the newest first */
    searches: { id: string; searchTerm: string; createBy: string }[]
    /** cities that users picked, the newest first */
    cityPicks: { id: string; name: string; createBy: string }[]
  }
}

seed('searches', () => [])
removedOnClosing('searches')

seed('cityPicks', () => [])
removedOnClosing('cityPicks')
