/** Grade of an enterprise, which depends on the number of its completed tasks or sales. */
export interface Grade {
  gradeName: string
  /** stored path */
  levelBadge: string
  minimumRequirements: number
  maximumRequirements: number
}
