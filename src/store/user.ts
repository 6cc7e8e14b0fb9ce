import { defineStore } from 'pinia'
import { config } from '@/config'
import type { Coupon } from '@/domain/coupon'
import type { Plot } from '@/domain/plot'

interface BallItem {
  cont: string
  itemType: string
  /** 1 the person, 2 the assistant */
  type: 1 | 2
}

/** Plain fields in which pages leave things for one another. */
export const useUserStore = defineStore('user', {
  state: () => ({
    /** stands before the stored path of every picture and video */
    baseUrl: config.baseURL1,
    /** stands before the stored path of every voice recording */
    recordUrl: config.recordUrl,
    /** where the assistant's ball floats, its touch state and its conversation */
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
    /** the page that a login opens instead of the assistant */
    isShareUrl: '',
    orderTab: 0,
    isLoaction: false,
    /** the home page has shown its coupon popup in this run */
    isCopup: false,
    farmproduceid: '0',
    farmtitle: '',
    searchValue: '',
  }),
})
