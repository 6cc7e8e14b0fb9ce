/** A grade that enterprises of one kind can earn, by how much they have done. */
export interface Grade {
  gradeName: string
  /** stored path */
  levelBadge: string
  minimumRequirements: number
  maximumRequirements: number
}
