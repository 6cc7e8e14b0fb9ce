/** A crop variety as it was approved. */
export interface Variety {
  id: string
  approvedName: string
  approvalId: string
  cropVariety: string
  approvalYear: string
  /** 1 yes, 2 no */
  geneticallyModified: number
  exitNot: number
  /** of a withdrawn one: the batch in which it went */
  launchBatch?: string
  approvedBy: string
  breedingUnit: string
  varietySource: string
  suitablePlantArea: string
  characteristics: string
  yieldResistance: string
  cultivationMeasure: string
  /** stored paths joined by "," */
  approvedImages: string
  /** 1 approved, 2 introduced and filed */
  varietyType: number
}
