/** An expert in the list. */
export interface ListedExpert {
  /** the expert's user id; other records refer to the expert by it */
  createBy: string
  name: string
  /** stored path */
  profilePicture?: string
  type_dictText: string
  /** out of 10 */
  score: number
  /** number of consultations */
  popularity: number
  /** areas of expertise */
  briefIntroduction: string
}

export interface Expert extends ListedExpert {
  /** 1: agriculture */
  type: number
  /** short biography */
  field: string
  phone: string
  expertCertificationList?: { evaluationTime: string; evaluate: string }[]
}
