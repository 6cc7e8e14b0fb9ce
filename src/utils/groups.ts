const groupSize = 20

/** Splits a long list into groups. With `content-visibility` in CSS, the browser skips drawing the groups outside of the screen. */
export const inGroups = <T>(items: T[]): T[][] =>
  Array.from({ length: Math.ceil(items.length / groupSize) }, (_, index) => items.slice(index * groupSize, (index + 1) * groupSize))
