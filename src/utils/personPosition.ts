import { globalData, type LocationRecord } from '@/store/globalData'

/** Where the person is, or another place to look around, as lists want to hear it. */
export const personPosition = ({ latitude, longitude }: Pick<LocationRecord, 'latitude' | 'longitude'> = globalData.location) => ({
  mapLatitudePerson: String(latitude || '35.231233'),
  mapLongitudePerson: String(longitude || '115.49655'),
})
