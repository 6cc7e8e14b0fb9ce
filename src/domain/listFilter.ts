import type { PageAsked } from './operation'

/** `type` of the filter: order of the list. */
export enum ListOrder {
  any = 0,
  bestSellers = 1,
  newest = 2,
  nearest = 3,
}

/** `type` of the page that lists machines or supplies. `ItemKind` has the opposite codes. */
export enum ListKind {
  machines = 1,
  supplies = 2,
}

/** `active` of the filter form: the fields that it offers. The form treats 0 and 4 like `price`. */
export enum FilterForm {
  nothing = 1,
  price = 2,
  priceAndDistance = 3,
}

export interface FilterChoice {
  itemText: string
  itemValue: string
}

/**
 * The choices of the filter, by their place in the server's answer: 1 industries, 2 job types, 3 transport, 4 settlement,
 * 5 machine types, 6 crop stages and 7 crops of machines, 9 crops, 10 crop stages and 11 effects of supplies.
 */
export type WorkClass = Partial<Record<'1' | '2' | '3' | '4' | '5' | '6' | '7' | '9' | '10' | '11', FilterChoice[]>>

/** Filter of a list, sent as a whole. Empty fields don't filter. */
export type ListFilter = Record<
  /** codes joined by "," */
  | 'industryRequired' | 'industryProfession' | 'machineType' | 'applicableObjects' | 'applicableStage'
  | 'applicableStageMaterial' | 'applicableObjectsMaterial' | 'role' | 'agriculturalMaterialType'
  | 'searchValue'
  /** the place that the user has picked, and the user's own position */
  | 'mapLatitude' | 'mapLongitude' | 'mapLatitudePerson' | 'mapLongitudePerson'
  | 'provideTransportation' | 'settlementMethod'
  /** as typed: minimum and maximum price in yuan, distance in km */
  | 'priceRangeDown' | 'priceRangeOn' | 'distance',
  string
> & { type?: ListOrder }

/** What lists take: a filter, or the ids of the records. */
export type ListAsked = Partial<ListFilter & PageAsked> & {
  ids?: string | string[]
  /** Both hold the current user. The search page sends them with every kind of record. */
  createBy?: string
  workerNumber?: string
}

export interface MachinesAsked extends ListAsked {
  /** 1: machines of private owners, 2: machines of enterprises */
  affiliation?: number
}

export interface SuppliesAsked extends ListAsked {
  /** id of the shop */
  affiliatedCompany?: string
}

/** For farm works and for workers. */
export interface PeopleAsked extends ListAsked {
  /** sorts by the time of release, the newest or the oldest first */
  require?: 'asc' | 'desc'
}

export interface WorksAsked extends PeopleAsked {
  /** For operators: the first and last day of release, such as "2026-03-05". An empty text doesn't filter. */
  releaseTimeBegin?: string
  releaseTimeEnd?: string
}

export const emptyFilter = (): ListFilter => ({
  searchValue: '', mapLatitude: '', mapLongitude: '', mapLatitudePerson: '', mapLongitudePerson: '',
  industryRequired: '', industryProfession: '', provideTransportation: '', settlementMethod: '',
  machineType: '', applicableObjects: '', applicableStage: '', applicableStageMaterial: '', applicableObjectsMaterial: '',
  role: '', agriculturalMaterialType: '', priceRangeDown: '', priceRangeOn: '', distance: '',
})
