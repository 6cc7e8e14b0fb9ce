import { defineStore } from 'pinia'
import { config } from '@/config'

/** State that pages share. It is lost when the app restarts. */
export const useStore = defineStore('root', {
  state: () => ({
    /** number of unread chat messages */
    unreadMessage: 0,
    /** beginning of the addresses of stored pictures and videos */
    url: config.baseURL1,
  }),
  actions: {
    setUnreadMessages(count: number) {
      this.unreadMessage = count
    },
  },
})
