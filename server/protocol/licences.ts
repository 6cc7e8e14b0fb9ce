import { protocol } from '../core/protocol'

protocol('GET driversLicense/userDriversLicense/queryByUserId', {})
protocol('POST driversLicense/userDriversLicense/add', {
  takes: 'name gender dateBirth idNumber address nationality vehicleModel issueUnit endTime frontPath oppositePath',
})
