import { config } from '@/config'
import { showModal } from '@/kit'
import { callPhone } from './tools'

/** Tells the user about money that only the customer service can find, and offers to call it. */
export async function offerServiceCall(title: string, message: string) {
  if (await showModal({ title, message: `${message}请联系客服：${config.servicePhone}`, confirmText: '联系客服', cancelText: '知道了' })) {
    void callPhone(config.servicePhone)
  }
}
