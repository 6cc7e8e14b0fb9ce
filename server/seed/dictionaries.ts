/*
 * Builds the lists of choices, looked up by code, as pairs of a stored value and the text shown
 * for it. Most texts come from the domain modules or are written out here, while machine types and
 * enterprise names are derived from the seeded categories and enterprises. Where values are
 * numbered, they follow from the position in the list, so a new text belongs at the end: inserting
 * one earlier shifts the values after it.
 */
import { industries, jobs } from '../../src/domain/farmWork'
import { machineCrops, machineServices, terrains } from '../../src/domain/machine'
import { managedMachineStates } from '../../src/domain/managedMachine'
import { newsLabels } from '../../src/domain/news'
import { violations } from '../../src/domain/report'
import { seed } from '../core/database'

interface DictionaryEntry {
  value: string
  text: string
  /** path of a picture, if the entry has one */
  description?: string
}

declare module '../core/database' {
  interface Database {
    /** by code */
    dictionaries: Record<string, DictionaryEntry[]>
  }
}

/** Most dictionaries count their values from 1. */
const numbered = (...texts: string[]): DictionaryEntry[] => texts.map((text, index) => ({ value: String(index + 1), text }))

/**
 * The key becomes the stored value and the name its text. Object.entries keeps the order written
 * here, so this is also the order of the list.
 */
const couriers = {
  shunfeng: '顺丰速运', zhongtong: '中通快递', yuantong: '圆通速递', yunda: '韵达快递', shentong: '申通快递',
  jtexpress: '极兔速递', jd: '京东物流', debangkuaidi: '德邦快递', ems: 'EMS', youzhengguonei: '邮政快递包裹',
}

// Job types are numbered like the other lists but padded to four digits, so the first is 0001.
// Machine types take categories whose code is C06A, digits and another A, and use the category id
// as value. The machine states are sorted by their number before they are counted, with toSorted
// because sort would reorder the imported array. Both report reason lists must start with the same
// texts in the same order, or a reason would get another text in the notice; the second may only
// add entries at its end.
seed('dictionaries', ({ categories, enterprises }) => ({
  industry: numbered(...industries),
  job_type: jobs.map((text, index) => ({ value: String(index + 1).padStart(4, '0'), text })),
  work_status: numbered('未开工', '作业中', '已完工'),

  machine_sort: numbered('农机', '无人机'),
  machine_type: categories.filter(one => /^C06A\d+A/.test(one.code)).map(one => ({ value: one.id, text: one.name })),
  machine_services: numbered(...machineServices),
  applicable_stage: numbered('耕整地', '播种', '田间管理', '收获'),
  application_environment: numbered(...terrains),
  applicable_objects: numbered(...machineCrops),
  Agricultural_machinery_usage_status: numbered(...managedMachineStates.toSorted((one, other) => one.state - other.state).map(one => one.text)),
  /** labels for ratings of hire orders, in spite of the code */
  njdd_order_status: numbered('作业质量好', '准时到达', '机手技术好', '价格实惠', '值得推荐'),

  promised_delivery_time: numbered('24小时内发货', '48小时内发货', '72小时内发货'),
  exchange_reason: numbered('七天无理由退货', '商品质量问题', '与商品描述不符', '少发或漏发', '包装或商品破损', '不想要了', '其他'),
  agricultural_evaluation_label: numbered('质量很好', '物美价廉', '与卖家描述一致', '物流很给力', '服务很好', '值得推荐'),
  express_company: Object.entries(couriers).map(([value, text]) => ({ value, text })),
  logistics_services_type: [
    { value: '1', text: '发货问题', description: '/places/warehouse.svg' },
    { value: '2', text: '运输问题', description: '/works/load-truck.svg' },
    { value: '3', text: '签收问题', description: '/places/village.svg' },
    { value: '4', text: '退换问题', description: '/places/shop.svg' },
  ],
  logistics_reporting_type: numbered('物流信息长时间不更新', '包裹破损或丢失', '没有送到指定地点', '未经同意放在代收点', '快递员服务态度差', '其他问题'),

  // The report form uses the first list, but the notice about the report looks its text up in the second
  report_reason: numbered(...violations, '存在虚假或诈骗信息'),
  comment_report_reason: numbered(...violations, '存在虚假或诈骗信息', '客服态度不好'),
  report_content_type: numbered('答非所问', '内容不准确', '有害/不安全', '色情低俗', '谩骂攻击', '其他'),
  information_labels: numbered(...newsLabels),

  BankName: numbered(
    '中国工商银行', '中国农业银行', '中国银行', '中国建设银行', '交通银行', '中国邮政储蓄银行', '中国招商银行', '中信银行',
    '中国光大银行', '中国民生银行', '兴业银行', '浦发银行', '北京银行', '佛山顺德农商银行', '山东省农村信用社联合社', '菏泽农村商业银行',
  ),
  'enterprise_information,business_license_name,id': enterprises.map(one => ({ value: one.id, text: one.businessLicenseName })),
}))
