import { expect, it } from 'vitest'
import cloudy from './pictures/cloudy.svg'
import haze from './pictures/haze.svg'
import overcast from './pictures/overcast.svg'
import rain from './pictures/rain.svg'
import sleet from './pictures/sleet.svg'
import snow from './pictures/snow.svg'
import sunny from './pictures/sunny.svg'
import thunder from './pictures/thunder.svg'
import { weatherPicture } from './weatherPicture'

it.each([
  ['晴', sunny], ['晴间多云', cloudy], ['多云转阴', overcast], ['雷阵雨转晴', thunder], ['小到中雨', rain], ['晴转小雪', snow],
  ['雨夹雪', sleet], ['浮尘', haze], ['大风', overcast], [undefined, overcast],
])('the weather "%s" has the right picture', (text, picture) => {
  expect(weatherPicture(text)).toBe(picture)
})
