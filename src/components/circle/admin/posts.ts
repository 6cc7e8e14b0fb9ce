import type { CircleFilter, ManagedPost } from '@/domain/circle'

/** What the cards of posts and of reviews tell alike. */
export type AdminRecord = Pick<ManagedPost, 'id' | 'content' | 'images' | 'videos' | 'phone' | 'approvalTime' | 'createTime'>

/** The filter that narrows nothing. */
export const everyPost: CircleFilter = { createTimeBegin: '', createTimeEnd: '', state: '', content: '', dataId: '', createBy: '', phone: '' }
