import backpack from './pictures/backpack.svg'
import carWash from './pictures/car-wash.svg'
import coupon from './pictures/coupon.svg'
import flask from './pictures/flask.svg'
import road from './pictures/road.svg'

export const categories = { all: '全部', distance: '路程', coupon: '优惠券', product: '实物商品', service: '服务' }
export type Category = keyof typeof categories

export interface Reward {
  id: number
  name: string
  description: string
  /** Price of the reward. */
  points: number
  imageUrl: string
  /** Text on the picture. */
  mark?: string
  category: Category
  isHot?: boolean
  isNew?: boolean
  /** Shown after the exchange. */
  instruction: string
}

const distanceReward = { imageUrl: road, category: 'distance', instruction: '路程兑换后30天内有效，可在行程结算时使用' } as const
const couponReward = { imageUrl: coupon, category: 'coupon', instruction: '优惠券兑换后30天内有效，下单时自动抵扣' } as const
const productReward = { category: 'product', instruction: '实物商品将在7个工作日内邮寄到您的地址' } as const

const redeemItems: Reward[] = [
  { id: 1, name: '5公里路程', description: '可兑换5公里的出行路程', points: 500, mark: '5km', isHot: true, ...distanceReward },
  { id: 2, name: '10公里路程', description: '可兑换10公里的出行路程', points: 1000, mark: '10km', isHot: true, ...distanceReward },
  { id: 3, name: '20元优惠券', description: '满100元可用，有效期30天', points: 800, mark: '¥20', isNew: true, ...couponReward },
  { id: 4, name: '品牌背包', description: '时尚耐用的品牌背包', points: 5000, imageUrl: backpack, ...productReward },
  {
    id: 5, name: '免费洗车服务', description: '专业汽车清洗一次', points: 1500, imageUrl: carWash, category: 'service', isHot: true,
    instruction: '请提前3天预约服务，有效期90天',
  },
  { id: 6, name: '50元优惠券', description: '满200元可用，有效期30天', points: 1800, mark: '¥50', ...couponReward },
  { id: 7, name: '20公里路程', description: '可兑换20公里的出行路程', points: 2000, mark: '20km', ...distanceReward },
  { id: 8, name: '保温杯', description: '真空保温，长效保冷保热', points: 2500, imageUrl: flask, isNew: true, ...productReward },
]

export function findRewards(category: Category, keyword: string) {
  const wanted = keyword.toLowerCase()
  return redeemItems.filter(item => ['all', item.category].includes(category) && `${item.name}\n${item.description}`.toLowerCase().includes(wanted))
}
