import { globalData } from '@/store/globalData'

/** Where the person is, as lists want to hear it. */
export const personPosition = () => ({
  mapLatitudePerson: String(globalData.location.latitude || '35.231233'),
  mapLongitudePerson: String(globalData.location.longitude || '115.49655'),
})
