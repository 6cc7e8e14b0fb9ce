/** One product ordered in one form; what was ordered together shares a main order. */
export interface SupplyOrder {
  id: string
  mainOrderId: string
  /** user id of the buyer */
  createBy: string
  /** ids of the product and of its specification */
  amId: string
  specificationNo: string
  agriculturalMaterialName: string
  specificationImage: string
  formName: string
  specificationUnitPrice: number
  orderQuantity: number
  /** what is paid, postage included */
  totalOrderPrice: number
  /** postage */
  freight: number
  agriculturalOrderStatus: SupplyOrderState
  /** 1 express, 2 picked up at the shop */
  deliveryType: number
  /** 1 not evaluated, 2 evaluated */
  evaluationStatus: number
  orderNotes: string
  /** id of the receiving address */
  addressNumber?: string
  logisticsCompany: string
  trackingNumber: string
  createTime: string
  timePayment?: string
  deliveryTime?: string
  transactionTime?: string
}

export enum SupplyOrderState {
  unpaid = 1,
  paid = 2,
  shipped = 3,
  received = 4,
  refundAsked = 5,
  cancelled = 6,
  refunded = 7,
  settled = 9,
  closed = 10,
  pickedUp = 11,
}

/** One line of a checkout as it is ordered; all lines go out in one request. The server reckons its own sums and compares them. */
export interface SupplyOrderBody {
  /** ids of the product and of its specification */
  agriculturalMaterialNumber: string
  specificationNo: string
  orderQuantity: number
  /** what all goods cost together, flat postage included */
  mainOrderPrice: number
  /** postage by template; nothing when it is not known */
  freight?: number | string
  /** id of the receiving address */
  addressNumber: string
  /** id of the person's holding of a coupon */
  couponRecId?: string
  orderNotes?: string
  sellerId?: string
  [more: string]: unknown
}

/** The main order, and the orders in it, one for each line that was sent, in the same order. */
export interface CreatedOrders {
  MainOrderId: string
  OrderId: string[]
}
