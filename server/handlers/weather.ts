import dayjs from 'dayjs'
import { onOpen } from '../core/on'
import { findAreas } from '../seed/areas'
import { weatherOf } from '../seed/weather'

const windForce = (force: string) => `${force}级`
const weekdays = ['星期一', '星期二', '星期三', '星期四', '星期五', '星期六', '星期日']

/** The weather service's own reply lies inside ours. */
onOpen<{ cityName?: string }>('GET homePage/queryBaiDuWeather5Days', ({ data }) => {
  const [area] = findAreas(data.cityName || '菏泽市')
  if (!area) return {}
  const days = [0, 1, 2, 3, 4].map(ahead => weatherOf(area, ahead))
  const today = days[0]!
  const isNight = dayjs().hour() < 7 || dayjs().hour() > 19
  return {
    result: {
      now: { temp: isNight ? today.low : today.high, wind_dir: `${today.wind}风`, wind_class: windForce(today.force) },
      forecasts: days.map(day => ({
        date: day.date, week: weekdays[day.week - 1], text_day: day.byDay, text_night: day.byNight,
        high: day.high, low: day.low, wd_day: `${day.wind}风`, wc_day: windForce(day.force), wd_night: `${day.wind}风`, wc_night: windForce(day.force),
      })),
    },
  }
})
