/*
 * Types what the home page loads, such as function modules, banners, hot words and weather, along
 * with the app package lookup and the recording of visits.
 */
import type { AppPackage, Banner, DayWeather, Forecast, FunctionModule, Visit } from '../home'

declare module '../operation' {
  // getAppPackageByType can answer undefined and queryBaiDuWeather5Days can lack `result`, so
  // check both before use. The queryByDate answer may even be an empty object, as each of its
  // fields is optional.
  interface Operations {
    'GET system/appFunctionalModule/getListByState': { answers: FunctionModule[] }
    'GET merchant/appVersionRecord/getAppPackageByType': { takes: { type: number }; answers: AppPackage | undefined }
    'POST sys/userBehaviorMonitoring/add': { takes: Visit }
    'GET searchterm/searchRecord/getHotWords': { answers: string[] }
    'GET system/bannerOutside/getListByStatues': { answers: Banner[] }
    'GET sys/loadPageTable/queryByDate': { answers: { picture?: string; pathType?: string; path?: string } }
    'GET homePage/queryBaiDuWeather5Days': { takes: { cityName: string }; answers: { result?: Forecast } }
    'GET homePage/queryWeatherOfTheDay': { takes: { cityName: string }; answers: DayWeather }
  }
}
