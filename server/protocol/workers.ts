import { protocol } from '../core/protocol'
import { peopleFilter } from './works'

const workers = 'nmhzfarmpeople/zidiFarmPeople'

const form = `id ageRange industry masterWorkType receiveOrderPrice receiveOrderRequirement receiveOrderStatus peopleLongitude peopleLatitude workAddress`

const listedWorker = `different lookFarmPeopleId createBy realName avatar sex ageRange age receiveOrderPrice receiveOrderRequirement receiveOrderRange
  industryName masterWorkTypeName masterWorkType workAddress number pageView mapLatitude mapLongitude chineseAddress`

protocol(`POST ${workers}/queryFarmPeopleListApp`, { takes: peopleFilter, answers: `farmPeoplePublicList ${listedWorker}` })
protocol(`POST ${workers}/queryPeopleById`, {
  takes: 'viewedByid mapLatitudePerson mapLongitudePerson associationNumber createBy browseType',
  answers: `queryPeopleInfo ${listedWorker} phone queryInviteStatus`,
})
protocol(`GET ${workers}/getZidiFarmPeopleByUserId`, { answers: `${form} receiveOrderRange` })
protocol(`POST ${workers}/add`, { takes: form })
protocol(`POST ${workers}/edit`, { takes: form })
