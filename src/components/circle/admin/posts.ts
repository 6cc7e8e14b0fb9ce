import type { CircleFilter, ManagedPost } from '@/domain/circle'

/** Fields that `adminList.vue` shows of a post or an approval. */
export type AdminRecord = Pick<ManagedPost, 'id' | 'content' | 'images' | 'videos' | 'phone' | 'approvalTime' | 'createTime'>

/** Empty filter: shows all posts. */
export const emptyCircleFilter: CircleFilter = { createTimeBegin: '', createTimeEnd: '', state: '', content: '', dataId: '', createBy: '', phone: '' }
