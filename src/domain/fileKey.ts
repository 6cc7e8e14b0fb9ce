/** Kinds of files that the server knows. */
export type FileKey =
  | 'mag' | 'agricultural_machinery' | 'farm_work' | 'user_voice' | 'msg' | 'feed_back' | 'refund_voucher'
  | 'Evidence' | 'id_card' | 'business_license' | 'drivers_license' | 'BankCard' | 'userAvatar'
