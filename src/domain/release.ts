/** A published version of the app. */
export interface Release {
  version: string
  /** grows with every version */
  code: number
  /** what is new */
  introduce: string
  /** address of the package to install */
  package: string
}
