/** A function of the app on the home page. */
export interface FunctionModule {
  name: string
  /** stored path */
  image: string
  /** the page that it opens; empty while there is none */
  route?: string
}

export interface Banner {
  /** stored path */
  bannerPath: string
  /** "in": a page of the app, "out": a web address */
  orientation?: string
  hyperlink?: string
}

/** A package of the app that can be installed. */
export interface AppPackage {
  appVersionCode: number
  appVersion: string
  /** stored path */
  installationPackage?: string
  updateInstructions?: string
}

/** The weather service's reply. */
export interface Forecast {
  now: { temp: number; wind_dir: string; wind_class: string }
  /** today first */
  forecasts: {
    /** such as "2024-05-03" */
    date: string
    week: string
    text_day: string
    low: number
    high: number
    wd_night: string
    wc_night: string
  }[]
}

/** Today's weather as a well's page shows it. */
export type DayWeather = Partial<Record<'temperature' | 'precipitation' | 'humidity' | 'windSpeed' | 'windDirection', string | number>>

/** A use of one of the app's functions. */
export interface Visit {
  userId: string
  moduleName: string
  /** 1 an assistant page was opened, 2 a function on the home page */
  operation: 1 | 2
  deviceId?: string
}

/** A city of the server's table; the name has its suffix, such as 菏泽市. */
export interface AreaRecord {
  approvedName: string
}
