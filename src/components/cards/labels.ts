const parts = (text?: string) => (text ? text.split(',') : [])

/** Of a product's labels the first two stand before its name. */
export const badgesOf = (labels?: string) => parts(labels).filter(Boolean).slice(0, 2)

export const industriesOf = (names?: string) => parts(names)
