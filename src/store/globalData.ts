import { reactive } from 'vue'

/** A place and its weather; the point is in GCJ-02. */
export interface LocationRecord {
  longitude: number
  latitude: number
  address: string
  city: string
  /** the phone's city; `city` may be another one that the user has chosen */
  city_current: string
  adcode: string
  district: string
  province: string
  /** the address without province and city */
  point: string
  temperature: string
  weather: string
}

/** Used until the phone's position is known. */
const defaultLocation = (): LocationRecord => ({
  longitude: 115.502182,
  latitude: 35.230522,
  address: '山东省菏泽市牡丹区',
  city: '菏泽市',
  city_current: '菏泽市',
  adcode: '371702',
  district: '牡丹区',
  province: '山东省',
  point: '牡丹区丹阳街道中华路',
  temperature: '10°C',
  weather: '晴天',
})

/** Global state of the running app. */
export const globalData = reactive({
  location: defaultLocation(),
  /** the centre of the machinery map */
  location1: defaultLocation(),
  /** the user has chosen the city of `location` by hand */
  isCityChosen: false,
  /** `location` comes from the phone's real position */
  hasLocation: false,
  /** the user's avatar in the assistant's conversation */
  userPicture: '',
  isPlayingVoice: false,
  /** path of the recording in the shared voice player */
  voicePath: '',
})
