/** What comes first in a list; the filter's `type`. */
export enum ListOrder {
  any = 0,
  bestSellers = 1,
  newest = 2,
  nearest = 3,
}

/** `type` of the page that lists machines, or supplies. Pages of one item number the two the other way round, see `ItemKind`. */
export enum ListKind {
  machines = 1,
  supplies = 2,
}

/** What the filter offers; the `active` of its form, which takes 0 and 4 for a price, too. */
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

/** Fields that hold several codes: a text joined by "," when they are sent, a list while the filter is open. */
export const codeFields = [
  'industryRequired', 'industryProfession', 'machineType', 'applicableObjects', 'applicableStage',
  'applicableStageMaterial', 'applicableObjectsMaterial', 'role', 'agriculturalMaterialType',
] as const
type CodeField = (typeof codeFields)[number]

/** What narrows a list. An empty field filters nothing; pages add fields of their own and send the whole record. */
export type ListFilter = Record<CodeField, string | string[]> & Record<
  | 'searchValue'
  /** a place that the person picked, and the person's own */
  | 'mapLatitude' | 'mapLongitude' | 'mapLatitudePerson' | 'mapLongitudePerson'
  | 'provideTransportation' | 'settlementMethod'
  /** as typed: yuan, yuan, kilometres */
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

/** Makes the codes ready for choosing. */
export function splitCodes(filter: ListFilter) {
  for (const field of codeFields) filter[field] = toList(filter[field])
}

/** Makes them ready for sending. */
export function joinCodes(filter: ListFilter) {
  for (const field of codeFields) if (Array.isArray(filter[field])) filter[field] = filter[field].join()
}
