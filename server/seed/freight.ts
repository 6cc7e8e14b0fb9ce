import { seed } from '../core/database'

interface Rate {
  /** provinces by their first characters */
  to: string[]
  /** `fee` yuan for the first `pieces`, then `more` yuan for each further piece */
  pieces: number
  fee: number
  more: number
}

/** Postage by province and number of pieces. Provinces without a rate get no deliveries. */
interface FreightTemplate {
  id: string
  /** the standard rate first */
  rates: Rate[]
}

declare module '../core/database' {
  interface Database {
    freightTemplates: FreightTemplate[]
  }
}

export const heavyFreight = '1830000000000000001'
export const coldFreight = '1830000000000000002'

const near = ['河南', '河北', '江苏', '安徽', '天津', '北京']

seed('freightTemplates', () => [
  { id: heavyFreight, rates: [{ to: ['山东'], pieces: 5, fee: 10, more: 2 }, { to: near, pieces: 5, fee: 30, more: 6 }] },
  {
    id: coldFreight,
    rates: [
      { to: ['山东', ...near], pieces: 2, fee: 12, more: 3 },
      { to: ['山西', '陕西', '湖北', '湖南', '江西', '浙江', '上海', '福建', '广东', '辽宁', '重庆', '四川'], pieces: 2, fee: 18.5, more: 6.5 },
    ],
  },
])
