/** An officially approved crop variety. */
export interface Variety {
  id: string
  approvedName: string
  approvalId: string
  cropVariety: string
  approvalYear: string
  /** 1: yes, 2: no */
  geneticallyModified: number
  exitNot: number
  /** batch in which a withdrawn variety lost its approval */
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
  /** 1: approved; 2: introduced from another province and registered */
  varietyType: number
}
