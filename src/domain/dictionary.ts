/** One entry of a dictionary; some operations answer `text`, others `label`. */
export interface DictionaryItem {
  value: string
  text: string
  label?: string
}

/** The same as two other operations give it. */
export interface DictionaryEntry {
  itemValue: string
  itemText: string
  /** free text; the stored path of a picture where entries have one */
  description?: string
}

/** One node of a category tree. */
export interface CategoryNode {
  key: string
  title: string
  value: string
  /** stored path */
  picture?: string
  /** stored path of the picture by which it is chosen */
  guideDiagram?: string
  sysCategoryList?: CategoryNode[]
}
