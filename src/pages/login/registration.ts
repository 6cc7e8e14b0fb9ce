/** Password of the current registration. The forms pass it on in memory, because an address would expose it. */
export const registration = { possword: '' }
