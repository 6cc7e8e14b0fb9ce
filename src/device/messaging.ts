import { fromShell } from './shell'

/** Opens a conversation on the page of the messaging service, outside of this app. */
export const openMessagingChat = (account: string) => fromShell('openMessagingChat')(`C2C${account}`)
