export interface ProducePrice {
  id: string
  productsName: string
  /** stored path */
  productsPicture: string
  /** yuan per jin */
  productsPrice: string
  /** per cent against the day before, "--" when there is nothing to compare */
  productsPictureContrast: string
  releaseDate: string
}

/** Codes are those of the country's areas, filled up to 12 digits. */
export interface PriceCity {
  code: string
  approvedName: string
}

export interface PriceProvince extends PriceCity {
  areaCodeList: PriceCity[]
}
