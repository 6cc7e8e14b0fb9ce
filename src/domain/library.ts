/** An entry of the technical library. */
export interface LibraryEntry {
  id: string
  title: string
  registrationNo: string
  /** HTML */
  content: string
  /** stored paths joined by "," */
  picture: string
  /** id of its category */
  classification: string
  /** only "Y" is shown in lists */
  status: 'Y' | 'N'
}
