import { defineStore } from 'pinia'

/** State that pages share. It is lost when the app restarts. */
export const useStore = defineStore('root', {
  state: () => ({
    /** number of unread chat messages */
    unreadMessage: 0,
  }),
  actions: {
    setUnreadMessages(count: number) {
      this.unreadMessage = count
    },
  },
})
