import dayjs from 'dayjs'
import type { DayWeather } from '../../src/domain/home'
import { onPublic, onExternal } from '../core/on'
import { findAreas } from '../seed/areas'
import { weatherOf } from '../seed/weather'

const windForce = (force: string) => `${force}级`
const weekdays = ['星期一', '星期二', '星期三', '星期四', '星期五', '星期六', '星期日']

/** The result contains the weather service's own reply, which has a `result` too. */
onPublic<{ cityName?: string }>('GET homePage/queryBaiDuWeather5Days', ({ data }) => {
  const [area] = findAreas(data.cityName || '菏泽市')
  if (!area) return {}
  const days = [0, 1, 2, 3, 4].map(ahead => weatherOf(area, ahead))
  const today = days[0]!
  const isNight = dayjs().hour() < 7 || dayjs().hour() > 19
  return {
    result: {
      now: { temp: isNight ? today.low : today.high, wind_dir: `${today.wind}风`, wind_class: windForce(today.force) },
      forecasts: days.map(day => ({
        date: day.date, week: weekdays[day.week - 1], text_day: day.byDay,
        high: day.high, low: day.low, wd_night: `${day.wind}风`, wc_night: windForce(day.force),
      })),
    },
  }
})

onPublic<{ cityName?: string }>('GET homePage/queryWeatherOfTheDay', ({ data }): DayWeather => {
  const [area] = findAreas(data.cityName || '菏泽市')
  if (!area) return {}
  const { byDay, high, low, wind, force, humidity } = weatherOf(area)
  return {
    temperature: String(Math.round((high + low) / 2)), precipitation: /雨|雪/.test(byDay) ? '6.5' : '0', humidity: String(humidity),
    windSpeed: (Number(force.slice(-1)) * 1.4).toFixed(1), windDirection: `${wind}风`,
  }
})

// The app server requests this from the weather service, because the secret for that service must not be in the app
onExternal('GET weather-warning', () =>
  ({ air_tips: '大风蓝色预警信号: 预计未来24小时内有5到6级风，阵风7级。请及时加固大棚，暂停喷灌和植保无人机作业，浇地注意防风倒伏。' }))
