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

/** Fields with several codes. In requests they are a text joined by ",", while the filter is open a list. */
export const codeFields = [
  'industryRequired', 'industryProfession', 'machineType', 'applicableObjects', 'applicableStage',
  'applicableStageMaterial', 'applicableObjectsMaterial', 'role', 'agriculturalMaterialType',
] as const
type CodeField = (typeof codeFields)[number]

/** Filter of a list, sent as a whole. Empty fields don't filter, and pages may add fields of their own. */
export type ListFilter = Record<CodeField, string | string[]> & Record<
  | 'searchValue'
  /** the place that the user has picked, and the user's own position */
  | 'mapLatitude' | 'mapLongitude' | 'mapLatitudePerson' | 'mapLongitudePerson'
  | 'provideTransportation' | 'settlementMethod'
  /** as typed: minimum and maximum price in yuan, distance in km */
  | 'priceRangeDown' | 'priceRangeOn' | 'distance',
  string
> & Record<string, unknown>

export const emptyFilter = (): ListFilter => ({
  searchValue: '', mapLatitude: '', mapLongitude: '', mapLatitudePerson: '', mapLongitudePerson: '',
  industryRequired: '', industryProfession: '', provideTransportation: '', settlementMethod: '',
  machineType: '', applicableObjects: '', applicableStage: '', applicableStageMaterial: '', applicableObjectsMaterial: '',
  role: '', agriculturalMaterialType: '', priceRangeDown: '', priceRangeOn: '', distance: '',
})

const toList = (value: string | string[]) => (typeof value === 'string' ? value.split(',') : value).filter(Boolean)

/** Turns the codes into lists, for an open filter. */
export function splitCodes(filter: ListFilter) {
  for (const field of codeFields) filter[field] = toList(filter[field])
}

/** Turns the codes back into texts, for a request. */
export function joinCodes(filter: ListFilter) {
  for (const field of codeFields) if (Array.isArray(filter[field])) filter[field] = filter[field].join()
}
