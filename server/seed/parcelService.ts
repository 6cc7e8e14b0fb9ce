import { changedOnClosing } from '../core/closing'
import { daysAgo, seed } from '../core/database'
import { people } from './users'

interface ParcelComplaint {
  id: string
  /** a value of the dictionary `logistics_reporting_type` */
  reportingType: string
  createBy: string
  createTime: string
}

declare module '../core/database' {
  interface Database {
    parcelQuestions: { id: string; problemName: string; problemAnswer: string }[]
    /** the newest first */
    parcelComplaints: ParcelComplaint[]
  }
}

seed('parcelQuestions', () => [
  ['下单后多久发货？', '商品页写明了发货时间，多数店铺在付款后24到72小时内发货。\n过了时间还没有发货，可以联系商家催促，也可以申请退款。'],
  ['物流信息几天没有更新怎么办？', '农忙和节假日包裹多，信息可能晚一两天。\n超过三天没有更新，请联系物流客服查询，或者在“物流意见反馈”里告诉我们。'],
  ['快递送到哪里？能送到村里吗？', '多数快递送到村里的代收点，收到取件短信后，出示快递单号后5位就能取件。\n化肥、种子等大件由商家联系物流送货，请保持电话畅通。'],
  ['发货后还能改收货地址吗？', '发货后地址不能在订单里修改。请尽快联系商家，由商家通知快递公司改送。'],
  ['收到的货破损或少了怎么办？', '请先不要确认收货，拍下外包装和商品的照片，联系商家补发。\n协商不成，可以在订单里申请退款/售后。'],
  ['显示已签收，但我没有收到？', '可能由家人或代收点代收了，请先问一问。\n仍然找不到，请联系物流客服核实是谁签收的。'],
  ['退货的运费由谁承担？', '商品有质量问题或者发错货，运费由商家承担；其他原因退货，运费由买家承担。'],
].map(([problemName, problemAnswer], index) => ({ id: `189500000000000000${index + 1}`, problemName: problemName!, problemAnswer: problemAnswer! })))

seed('parcelComplaints', () => [
  { id: '1896000000000000002', reportingType: '4', createBy: people.farmer.id, createTime: daysAgo(12, 3) },
  { id: '1896000000000000001', reportingType: '1', createBy: people.farmer.id, createTime: daysAgo(40, 6) },
])
changedOnClosing('parcelComplaints', { createBy: '' })
