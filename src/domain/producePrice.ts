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
