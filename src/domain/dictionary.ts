/** One entry of a dictionary; some operations answer `text`, others `label`. */
export interface DictionaryItem {
  value: string
  text: string
  label?: string
}

/** One node of a category tree. */
export interface CategoryNode {
  key: string
  title: string
  value: string
  /** stored path */
  picture?: string
  sysCategoryList?: CategoryNode[]
}
