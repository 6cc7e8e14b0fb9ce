import { LicenceState, missingInLicence } from '../../src/domain/licence'
import { on, refuse } from '../core/on'
import { hasLicence } from '../rules/machines'
import { checkPictures } from '../rules/papers'

on('GET driversLicense/userDriversLicense/queryByUserId', ({ user, db }) => (hasLicence(db, user.id) ? LicenceState.filed : LicenceState.missing))

on('POST driversLicense/userDriversLicense/add', ({ data, user, db }) => {
  const missing = missingInLicence(data)
  if (missing) refuse(missing)
  checkPictures(data.frontPath, data.oppositePath)
  // A new licence replaces the user's old one
  db.licences = [...db.licences.filter(one => one.createBy !== user.id), { ...data, createBy: user.id }]
})
