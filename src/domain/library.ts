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
  /** lists only show entries with "Y" */
  status: 'Y' | 'N'
}
