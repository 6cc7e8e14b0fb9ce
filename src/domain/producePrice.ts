export interface ProducePrice {
  productsName: string
  /** stored path */
  productsPicture: string
  /** yuan per jin */
  productsPrice: string
  /** change from the day before in per cent; "--" without a price for that day */
  productsPictureContrast: string
  releaseDate: string
}

/** `code` is the official area code, padded to 12 digits. */
export interface PriceCity {
  code: string
  approvedName: string
}

export interface PriceProvince extends PriceCity {
  areaCodeList: PriceCity[]
}
