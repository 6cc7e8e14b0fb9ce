import dayjs from 'dayjs'
import type { DayWeather } from '../../src/domain/home'
import { onPublic, onExternal } from '../core/on'
import { findAreas } from '../seed/areas'
import { weatherOf } from '../seed/weather'

/** The temperature that all pages show as the current one. */
function temperatureNow({ high, low }: ReturnType<typeof weatherOf>) {
  const isNight = dayjs().hour() < 7 || dayjs().hour() > 19
  return isNight ? low : high
}

const windForce = (force: string) => `${force}级`
const weekdays = ['星期一', '星期二', '星期三', '星期四', '星期五', '星期六', '星期日']

/** The result contains the weather service's own reply, which has a `result` too. */
onPublic('GET homePage/queryBaiDuWeather5Days', ({ data }) => {
  const [area] = findAreas(data.cityName || '菏泽市')
  if (!area) return {}
  const days = [0, 1, 2, 3, 4].map(ahead => weatherOf(area, ahead))
  const today = days[0]!
  return {
    result: {
      now: { temp: temperatureNow(today), wind_dir: `${today.wind}风`, wind_class: windForce(today.force) },
      forecasts: days.map(day => ({
        date: day.date, week: weekdays[day.week - 1], text_day: day.byDay,
        high: day.high, low: day.low, wd_night: `${day.wind}风`, wc_night: windForce(day.force),
      })),
    },
  }
})

onPublic('GET homePage/queryWeatherOfTheDay', ({ data }): DayWeather => {
  const [area] = findAreas(data.cityName || '菏泽市')
  if (!area) return {}
  const today = weatherOf(area)
  const { byDay, wind, force, humidity } = today
  return {
    temperature: String(temperatureNow(today)), precipitation: /雨|雪/.test(byDay) ? '6.5' : '0', humidity: String(humidity),
    windSpeed: (Number(force.slice(-1)) * 1.4).toFixed(1), windDirection: `${wind}风`,
  }
})

// The app server requests this from the weather service, because the secret for that service must not be in the app
onExternal('GET weather-warning', () => {
  const { byDay, force } = weatherOf(findAreas('菏泽市')[0]!)
  if (force === '4-5') return { air_tips: '大风提示: 今天有4到5级风。请及时加固大棚，暂停喷灌和无人机打药，也先别浇地，免得庄稼倒伏。' }
  if (/[雨雪]/.test(byDay)) return { air_tips: `${byDay}提示: 今天有${byDay}。请检查农田、鱼塘的排水沟，暂停浇地、打药和施肥。` }
  return { air_tips: '今天没有气象预警，可以正常浇地。' }
})
