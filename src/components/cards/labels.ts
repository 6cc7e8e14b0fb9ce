const parts = (text?: string) => (text ? text.split(',') : [])

/** Badges before a product's name: its first two labels. */
export const badgesOf = (labels?: string) => parts(labels).filter(Boolean).slice(0, 2)

export const industriesOf = (names?: string) => parts(names)
