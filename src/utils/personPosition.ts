import { globalData, type LocationRecord } from '@/store/globalData'

/** The user's position with the field names that lists of the server expect. */
export const personPosition = ({ latitude, longitude }: Pick<LocationRecord, 'latitude' | 'longitude'> = globalData.location) => ({
  mapLatitudePerson: String(latitude || '35.231233'),
  mapLongitudePerson: String(longitude || '115.49655'),
})
