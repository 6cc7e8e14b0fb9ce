/** What a new password must look like. Each page that sets one has a rule of its own, and tells it to the user in its own words. */
export const passwordRules = {
  /** the first password of an account */
  first: /^(?=.*[A-Za-z])(?=.*[\d!@#$%^&*]).{8,16}$/,
  /** set by a user who knows the old one */
  changed: /^[a-zA-Z0-9]{8,12}$/,
  /** Set after the old one was forgotten. Two patterns, because each has its own message. */
  resetLength: /^.{6,12}$/,
  resetCharacters: /^(?=.*[A-Za-z])(?=.*\d)[A-Za-z\d]+$/,
}
