/** Whether a user has uploaded a driving licence. */
export enum LicenceState {
  missing = 1,
  filed = 2,
}

export interface DrivingLicence {
  name: string
  gender: string
  /** such as "1968-01-10", as is `endTime` */
  dateBirth: string
  idNumber: string
  address: string
  nationality: string
  vehicleModel: string
  issueUnit: string
  endTime: string
  /** stored paths of its two pages */
  frontPath: string
  oppositePath: string
}

const requiredFields: [keyof DrivingLicence, string][] = [
  ['frontPath', '请上传驾驶证第一页'],
  ['oppositePath', '请上传驾驶证第二页'],
  ['idNumber', '请输入证号'],
  ['name', '请输入姓名'],
  ['gender', '请输入性别'],
  ['dateBirth', '请选择日期'],
  ['address', '请输入住址'],
  ['issueUnit', '请输入机关名称'],
  ['vehicleModel', '请输入准驾车型'],
  ['endTime', '请选择有效期限'],
]

/** Error text for the first missing field, if any. */
export const missingInLicence = (licence: Partial<DrivingLicence>) => requiredFields.find(([field]) => !licence[field])?.[1]
