import { defineStore } from 'pinia'
import { config } from '@/config'
import type { Coupon } from '@/domain/coupon'
import type { Plot } from '@/domain/plot'

interface BallItem {
  cont: string
  itemType: string
  /** 1: the user, 2: the assistant */
  type: 1 | 2
}

/** Values that one page leaves for another. They are lost when the app restarts. */
export const useUserStore = defineStore('user', {
  state: () => ({
    /** beginning of the addresses of stored pictures and videos */
    baseUrl: config.baseURL1,
    /** beginning of the addresses of voice recordings */
    recordUrl: config.recordUrl,
    /** position of the floating button for customer service */
    x: 320,
    y: 520,
    isTouchend: 1,
    itemList: [{
      cont: '我是青垄禾公司制作的AI助手穗灵儿，我的主要任务是帮助用户回答问题、提供信息和建议。',
      itemType: 'text',
      type: 2,
    }] as BallItem[],
    /** the plot picked for the hire checkout */
    reqData: '' as Plot | '',
    /** the coupon picked for the checkout */
    checkRadio: '' as Coupon | '',
    /** address of a shared page, which opens after the login */
    isShareUrl: '',
    orderTab: 0,
    isLoaction: false,
    /** the home page has already shown its coupon popup */
    isCopup: false,
    farmproduceid: '0',
    farmtitle: '',
    searchValue: '',
  }),
})
