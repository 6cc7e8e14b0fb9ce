import { reactive } from 'vue'

/** A place and its weather; the point is in GCJ-02. */
export interface LocationRecord {
  longitude: number
  latitude: number
  address: string
  city: string
  /** the city of the fix itself, whatever city the person chooses later */
  city_current: string
  adcode: string
  district: string
  province: string
  /** the address without province and city */
  point: string
  temperature: string
  weather: string
}

/** Where everybody is until the phone has found out. */
const home = (): LocationRecord => ({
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

/** One record per run that every page and module reaches. */
export const globalData = reactive({
  location: home(),
  /** the centre of the machinery map */
  location1: home(),
  /** the person has chosen the city of `location`, which may be another than the phone's */
  isCityChosen: false,
  /** `location` holds a real fix */
  hasLocation: false,
  /** the person's own picture in the assistant's conversation */
  userPicture: '',
  isPlayingVoice: false,
  /** what the shared voice player has loaded */
  voicePath: '',
})
