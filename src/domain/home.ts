/** An icon on the home page that opens a part of the app. */
export interface FunctionModule {
  name: string
  /** stored path */
  image: string
  /** page that opens on a tap; empty if the page doesn't exist yet */
  route?: string
}

export interface Banner {
  /** stored path */
  bannerPath: string
  /** "in": a page of the app, "out": a web address */
  orientation?: string
  hyperlink?: string
}

/** A version of the app that can be installed. */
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

/** Usage statistics: a user has opened a part of the app. */
export interface Visit {
  userId: string
  moduleName: string
  /** 1: opened a page of the assistant; 2: tapped an icon on the home page */
  operation: 1 | 2
  deviceId?: string
}

/** A city. The name includes its suffix, such as "菏泽市". */
export interface AreaRecord {
  approvedName: string
}

/** Today's recommendation on the produce page: a slogan and the stored paths of four pictures. */
export interface DailyPick {
  slogan: string
  leftOne: string
  leftTwo: string
  lowerRight: string
  upperRight: string
}
