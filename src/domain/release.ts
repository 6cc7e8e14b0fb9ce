/** A published version of the app. */
export interface Release {
  version: string
  /** increases with every version */
  code: number
  /** release notes */
  introduce: string
  /** address of the package to install */
  package: string
}
