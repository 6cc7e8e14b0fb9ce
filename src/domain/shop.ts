import type { Amount } from './money'
import type { Enterprise } from './enterprise'

export interface ShopReply {
  /** whether the person who asks follows it */
  FollowState?: boolean
  enterpriseInformation?: Enterprise
}

/** What a shop puts first. */
export interface Showcase {
  RECOMMEND?: {
    id: string
    /** its short name, and a line about it */
    productAbbreviate?: string
    productIntroduce?: string
    agriculturalMaterialPrice?: Amount
    originalPrice?: Amount
    /** stored paths joined by "," */
    agriculturalMaterialsPhoto?: string
  }[]
  /** stored paths, of the first two joined by "," */
  PRODUCT_IMAGES?: { productCarouselRecomm?: string; productRecomm?: string; backGround?: string }
}

/** A shop among those that a person follows. */
export interface FollowedShop {
  /** of the follow, not of the shop */
  id: string
  /** 1 followed */
  type: number
  /** user id of its owner */
  businessOwner: string
  enterpriseId: string
  /** its company key */
  eid: string
  enterpriseLogo?: string
  businessLicenseName: string
}
