/*
 * Declares the requests behind the app's start and home page: opening picture, function buttons,
 * banners, popular searches, app updates and weather. It also has one that records what a user
 * does.
 */
import { protocol } from '../core/protocol'

protocol('GET sys/loadPageTable/queryByDate', { answers: 'picture pathType path' })
protocol('GET system/appFunctionalModule/getListByState', { answers: 'name image route' })
protocol('GET system/bannerOutside/getListByStatues', { answers: 'bannerPath orientation hyperlink' })
protocol('GET searchterm/searchRecord/getHotWords', {})
protocol('GET merchant/appVersionRecord/getAppPackageByType', {
  takes: 'type', answers: 'appVersionCode appVersion installationPackage updateInstructions',
})
protocol('POST sys/userBehaviorMonitoring/add', { takes: 'userId deviceId operation moduleName' })
// The reply is nested, but its names are listed flat: `now` and `forecasts` stand beside the names
// of the values inside them.
protocol('GET homePage/queryBaiDuWeather5Days', {
  takes: 'cityName', answers: 'result now temp wind_dir wind_class forecasts date week text_day low high wd_night wc_night',
})
protocol('GET homePage/queryWeatherOfTheDay', { takes: 'cityName', answers: 'temperature precipitation humidity windSpeed windDirection' })
