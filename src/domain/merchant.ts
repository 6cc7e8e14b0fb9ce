/** Where a person's applications stand: the state of each kind, 6 for one without an application. */
export interface SettleInStates {
  /** "请先完成实名认证" until then */
  Identity?: string
  MerchantPerson?: number | string
  MerchantBusiness?: number | string
  MerchantCompany?: number | string
}
