import type { Amount } from './money'

export const landTypes = ['水田', '水浇地', '旱地', '其他耕地']
export const transferTypes = ['转让', '出租', '转包', '合作', '入股', '呼唤', '招拍挂']
/** What people read for a transfer type. The server calls an exchange "呼唤", a slip for "互换". */
export const transferText = (type: string) => (type === '呼唤' ? '互换' : type)

export enum LeaseState {
  published = 1,
  cancelled,
}

/** Request that publishes a lease. The server reads the other fields from `landLeaseContent`. */
export interface LeaseForm {
  mapLongitude: string
  mapLatitude: string
  landLeaseContent: string
  chineseAddress: string
}

/** Land that a user leases out or transfers. Fields that the user's text doesn't mention are empty. */
export interface LandLease extends Omit<LeaseForm, 'mapLongitude' | 'mapLatitude'> {
  id: string
  mapLongitude: number
  mapLatitude: number
  title: string
  /** mu */
  landArea: Amount
  landType: string
  transferType: string
  /** yuan per mu and year */
  leasePrice: Amount
  leaseYears: number | ''
  landIntroduction: string
  isRelease: LeaseState
  createBy: string
  createTime: string
}

export interface LandPublisher {
  PublisherInfo: { id: string; realname: string; avatar: string; phone: string }
  TaskNumberAvgScore?: { taskNumber?: number }
}
