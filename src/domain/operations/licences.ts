/*
 * Types adding a driving licence and reading the licence state, which is asked for without a user
 * id.
 */
import type { DrivingLicence, LicenceState } from '../licence'

declare module '../operation' {
  interface Operations {
    'GET driversLicense/userDriversLicense/queryByUserId': { answers: LicenceState }
    'POST driversLicense/userDriversLicense/add': { takes: DrivingLicence }
  }
}
