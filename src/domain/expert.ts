/** An expert whose knowledge was checked. */
export interface Expert {
  /** the expert's user id, by which everything finds them */
  createBy: string
  name: string
  /** stored path */
  profilePicture?: string
  /** 1 agriculture */
  type: number
  type_dictText: string
  /** out of 10 */
  score: number
  /** how often they were asked */
  popularity: number
  /** what they are good at */
  briefIntroduction: string
  /** about the person */
  field: string
  phone: string
  expertCertificationList?: { evaluationTime: string; evaluate: string }[]
}
