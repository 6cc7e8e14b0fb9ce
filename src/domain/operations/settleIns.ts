/*
 * Types the requests by which a merchant settles in, each under a key made of HTTP method and
 * path. `takes` describes what a request sends and `answers` what comes back.
 */
import type { BaseFormData, MerchantKind, PayMerchant, SettleInState, SettleInStates } from '../merchant'

declare module '../operation' {
  interface Operations {
    'POST payMerchantManagement/payMerchantManagement/merchantSynchronousConfirm': {
      takes: {
        subMerId: string
        account: string
        verificationCode: string
        randomAmount?: string
        /**
         * `Partial` over four fixed keys: a certificate may be left out, but an object literal
         * with another key doesn't compile.
         */
        certificateMap: Partial<Record<'CardFront' | 'CardOpposite' | 'BusinessLicense' | 'Evidence', string>>
      }
      answers: string
    }
    'POST payMerchantManagement/payMerchantManagement/add': { takes: BaseFormData; answers: string }
    'GET payMerchantManagement/payMerchantManagement/list': {
      takes: { createBy: string; subMerType: MerchantKind; examineStatus?: SettleInState }
      answers: PageResult<PayMerchant>
    }
    'GET payMerchantManagement/payMerchantManagement/weatherSubMerchantSettled': { answers: SettleInStates }
  }
}
