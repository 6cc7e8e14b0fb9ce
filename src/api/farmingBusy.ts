import { get, post } from '@/utils/operation'

export const queryById = post('nmhzfarmwork/zidiFarmWork/queryById')
export const queryPublisherInfo = get('nmhzfarmwork/zidiFarmWork/queryPublisherInfo')
export const queryWorkListApp = post('nmhzfarmwork/zidiFarmWork/queryWorkListApp')
export const workEdit = post('nmhzfarmwork/zidiFarmWork/edit')

// No page calls these
export const addVoiceReleaseFarmWork = post('nmhzfarmwork/zidiFarmWork/addVoiceReleaseFarmWork')
export const queryFarmPeopleListApp = post('nmhzfarmpeople/zidiFarmPeople/queryFarmPeopleListApp')
