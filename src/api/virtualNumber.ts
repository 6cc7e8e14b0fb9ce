import { get } from '@/utils/operation'


// No page calls these
export const createVirtualNumber = get('yxlkVirtual/VirtualNumberUtil/createVirtualNumber')
