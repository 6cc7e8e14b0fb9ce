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
  /** stored path of the picture by which it is chosen */
  guideDiagram?: string
  sysCategoryList?: CategoryNode[]
}
