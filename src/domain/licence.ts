/** Whether somebody has a driving licence on file. */
export enum LicenceState {
  missing = 1,
  filed = 2,
}

/** A driving licence, as its holder files it. */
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

const wanted: [keyof DrivingLicence, string][] = [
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

/** What its holder has to see to first, if anything is missing. */
export const missingInLicence = (licence: Partial<DrivingLicence>) => wanted.find(([field]) => !licence[field])?.[1]
