import type { Amount } from './money'
import type { Enterprise } from './enterprise'

export interface ShopReply {
  /** 1: the current user follows the shop */
  FollowState?: number
  enterpriseInformation?: Omit<Enterprise, 'businessScope' | 'businessTerm' | 'verificationStatus'>
}

/** Featured products and banners at the top of a shop's page. */
export interface Showcase {
  RECOMMEND?: {
    id: string
    /** short name and one-line description */
    productAbbreviate?: string
    productIntroduce?: string
    agriculturalMaterialPrice?: Amount
    originalPrice?: Amount
    /** stored paths joined by "," */
    agriculturalMaterialsPhoto?: string
  }[]
  /** stored paths; the first two fields may hold several, joined by "," */
  PRODUCT_IMAGES?: { productCarouselRecomm?: string; productRecomm?: string; backGround?: string }
}

/** A shop that the user follows. */
export interface FollowedShop {
  /** id of the follow, not of the shop */
  id: string
  /** 1: followed */
  type: number
  /** user id of its owner */
  businessOwner: string
  enterpriseId: string
  /** company key of the shop */
  eid: string
  enterpriseLogo?: string
  businessLicenseName: string
}
