import { protocol } from '../core/protocol'
import { peopleFilter } from './works'

const workers = 'nmhzfarmpeople/zidiFarmPeople'

const form = `id ageRange industry masterWorkType receiveOrderPrice receiveOrderRequirement receiveOrderStatus peopleLongitude peopleLatitude workAddress`

const listedWorker = `different lookFarmPeopleId createBy realName avatar sex ageRange age receiveOrderPrice receiveOrderRequirement receiveOrderRange
  industryName masterWorkTypeName masterWorkType workAddress providedTools number pageView distance phone mapLatitude mapLongitude chineseAddress inviteStatus`

protocol({
  [`POST ${workers}/queryFarmPeopleListApp`]: { takes: peopleFilter, answers: `farmPeoplePublicList ${listedWorker}` },
  [`POST ${workers}/queryPeopleById`]: {
    takes: 'viewedByid mapLatitudePerson mapLongitudePerson associationNumber createBy browseType',
    answers: `queryPeopleInfo queryPeopleEvaluationList queryInviteStatus ${listedWorker}`,
  },
  [`GET ${workers}/getZidiFarmPeopleByUserId`]: { answers: `${form} receiveOrderRange` },
  [`POST ${workers}/add`]: { takes: form },
  [`POST ${workers}/edit`]: { takes: form },
})
