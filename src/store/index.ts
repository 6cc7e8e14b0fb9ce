import { defineStore } from 'pinia'
import { config } from '@/config'

/** What pages share during a run; it starts afresh with every start of the app. */
export const useStore = defineStore('root', {
  state: () => ({
    /** unread chat messages */
    unreadMessage: 0,
    /** stands before stored paths */
    url: config.baseURL1,
  }),
  actions: {
    setUnreadMessages(count: number) {
      this.unreadMessage = count
    },
  },
})
