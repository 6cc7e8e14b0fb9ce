import { get } from '@/utils/operation'

// The app server answers these too; no page calls them
export const createVirtualNumber = get('yxlkVirtual/VirtualNumberUtil/createVirtualNumber')
