/*
 * Seeds four demo enterprises, two of them selling supplies, one for farm work and one for
 * machines. A helper fills in what follows from a running number and the owner, and the list below
 * supplies the texts and figures that differ. Owners are named by their key in the seeded people,
 * so name, phone and user id agree with the user's account.
 */
import { type Enterprise, EnterpriseKind } from '../../src/domain/enterprise'
import { changedOnClosing } from '../core/closing'
import { seed } from '../core/database'
import { people, type Person } from './users'

/** An enterprise as the server stores it. The number of its products is counted when it is read. */
export type StoredEnterprise = Omit<Enterprise, 'tasksNumber'>

declare module '../core/database' {
  interface Database {
    enterprises: StoredEnterprise[]
  }
}

/**
 * The fields that a call has to supply itself. None of them is set by the helper, so spreading
 * them last adds fields and replaces nothing.
 */
type Own = Pick<StoredEnterprise, 'businessLicenseName' | 'enterpriseType' | 'enterpriseLogo' | 'registeredCapital' | 'registeredAddress'
  | 'businessScope' | 'companyProfile' | 'numberFollowers'>

/**
 * The number has to be a single digit from 1 to 7, because it is pasted into ids and dates: the
 * month is a zero followed by number + 2, the day a one followed by the number. Number 1 with 6
 * years gives the 11th of March six years ago. The year is counted from today, so the age of the
 * enterprise stays the same whenever the data is seeded.
 */
const enterprise = (number: number, owner: Person, years: number, own: Own): StoredEnterprise => ({
  id: `170000000000000000${number}`,
  companyId: `171000000000000000${number}`,
  createBy: people[owner].id,
  // 371799 is no real district, so this code can't belong to a real company
  businessLicenseCode: `91371799MA3QL000${number}X`,
  businessLicense: '/documents/business-licence.svg',
  businessTerm: '长期',
  establishmentDate: `${new Date().getFullYear() - years}-0${number + 2}-1${number}`,
  legalRepresentative: people[owner].name,
  registrationAuthority: '菏泽市牡丹区市场监督管理局',
  verificationStatus: 1,
  registrationStatus: 1,
  telephoneContact: people[owner].phone,
  wechatContact: `qinghe-${number}`,
  ...own,
})

// The years have to fit the profile text: the shop with 11 years says it has been open for more
// than ten.
seed('enterprises', () => [
  enterprise(1, 'operator', 6, {
    businessLicenseName: '菏泽青垄禾农业科技有限公司',
    enterpriseType: EnterpriseKind.farmWork,
    enterpriseLogo: '/places/warehouse.svg',
    registeredCapital: '500',
    registeredAddress: '山东省菏泽市牡丹区青禾村中华路66号',
    businessScope: '农业技术推广服务；灌溉服务；农业机械服务；农副产品销售；智能农业管理。（依法须经批准的项目，经相关部门批准后方可开展经营活动）',
    companyProfile: '为牡丹区的农户提供机井灌溉、农机调度和农活用工服务，服务农田三万余亩。',
    numberFollowers: 36,
  }),
  enterprise(2, 'shopkeeper', 11, {
    businessLicenseName: '牡丹区桂芳农资经营部',
    enterpriseType: EnterpriseKind.supplies,
    enterpriseLogo: '/places/shop.svg',
    registeredCapital: '20',
    registeredAddress: '山东省菏泽市牡丹区青禾村中心街12号',
    businessScope: '化肥、不再分装的包装种子、农药、农膜、农具零售；农业技术咨询。',
    companyProfile: '村里开了十多年的农资店，种子化肥农药都有正规发票，大件免费送到地头。',
    numberFollowers: 128,
  }),
  enterprise(3, 'driver', 8, {
    businessLicenseName: '牡丹区大力农机专业合作社',
    enterpriseType: EnterpriseKind.machines,
    enterpriseLogo: '/machines/tractor.svg',
    registeredCapital: '150',
    registeredAddress: '山东省菏泽市牡丹区青禾村中华路102号',
    businessScope: '为本社成员提供耕、种、收、植保等农业机械作业服务；农业机械维修；农机租赁。',
    companyProfile: '有收割机、拖拉机、播种机和植保无人机二十余台，机手都有驾驶证，农忙时随叫随到。',
    numberFollowers: 75,
  }),
  enterprise(4, 'neighbour', 5, {
    businessLicenseName: '牡丹区有田果蔬专业合作社',
    enterpriseType: EnterpriseKind.supplies,
    enterpriseLogo: '/places/orchard.svg',
    registeredCapital: '80',
    registeredAddress: '山东省菏泽市牡丹区青禾村北地',
    businessScope: '水果、蔬菜、粮食种植与销售；农产品初加工、冷藏保鲜。',
    companyProfile: '自家果园和大棚，现摘现发，坏果包赔。',
    numberFollowers: 62,
  }),
])

// Covers the owner's name and the two contacts; the licence name and createBy are not among the
// fields changed.
changedOnClosing('enterprises', { legalRepresentative: '', telephoneContact: '', wechatContact: '' })
