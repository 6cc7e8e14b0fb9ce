/** One entry of a dictionary. */
export interface DictionaryItem {
  value: string
  text: string
}

/** The dictionaries that the phone keeps. */
export type DictionaryCode =
  | 'industry' | 'job_type' | 'machine_sort' | 'machine_services' | 'application_environment' | 'applicable_stage'
  | 'Agricultural_machinery_usage_status' | 'enterprise_information,business_license_name,id'

/** Some entries have their text in `label`. */
export interface LabelledItem extends DictionaryItem {
  label?: string
}

/** A dictionary entry with the field names of two other operations. */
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
  /** stored path of the picture on the button that selects this category */
  guideDiagram?: string
  sysCategoryList?: CategoryNode[]
}
