/** The password of a registration under way. It goes from form to form in memory, never in an address. */
export const registration = { possword: '' }
