import type { Showcase } from '../../src/domain/shop'
import { seed } from '../core/database'

declare module '../core/database' {
  interface Database {
    /** enterprise id of a shop → pictures and products at the top of the shop's page; most shops have none */
    showcases: Map<string, { pictures: Showcase['PRODUCT_IMAGES']; goods: string[] }>
  }
}

const farmShop = '1700000000000000002'

seed('showcases', ({ supplies }) => new Map([[farmShop, {
  pictures: {
    productCarouselRecomm: '/banners/supplies.svg,/banners/harvest.svg,/banners/irrigation.svg',
    productRecomm: '/shops/promises.svg,/shops/delivery.svg',
    backGround: '/shops/field.svg',
  },
  goods: supplies.filter(one => one.affiliatedCompany === farmShop && /热卖|厂家直供/.test(one.labelName)).map(one => one.id),
}]]))
