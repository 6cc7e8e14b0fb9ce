import cloudy from './pictures/cloudy.svg'
import haze from './pictures/haze.svg'
import overcast from './pictures/overcast.svg'
import rain from './pictures/rain.svg'
import sleet from './pictures/sleet.svg'
import snow from './pictures/snow.svg'
import sunny from './pictures/sunny.svg'
import thunder from './pictures/thunder.svg'

/** The worst weather comes first, so that "小雨转晴" shows rain. */
const pictures: [words: RegExp, picture: string][] = [
  [/雷/, thunder],
  [/夹雪|雨雪|雹/, sleet],
  [/雪/, snow],
  [/雨/, rain],
  [/[雾霾尘沙]/, haze],
  [/阴/, overcast],
  [/云/, cloudy],
  [/晴/, sunny],
]

/** Picture for a weather text of the server. Texts with other words, such as "大风", get a cloud without a sun. */
export const weatherPicture = (text = '') => pictures.find(([words]) => words.test(text))?.[1] ?? overcast
