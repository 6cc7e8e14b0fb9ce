import { protocol } from '../core/protocol'
import { machineCard, supplyCard, workCard, workerCard } from './lists'

const news = 'id informationLabels informationName promotionalImage informationalTitle updateTime sourceInformation'
const post = 'nongyouCircleId avatar realName position createTime content images videos'

const follow = 'concernType createBy concernId id'
const ratingLike = 'correlationType correlationId'

protocol('POST homePage/addPageView', { takes: 'id type' })
protocol('POST agrStore/agrStoreVisitor/add', { takes: 'createBy storeId storeType commodityId' })
protocol('POST wxshare/WxShareController/add', { takes: 'infoNo wxShareType resourceType' })
protocol('POST information_sharing/informationSharing/add', { takes: 'informationNumber sharingChannels' })

protocol('POST agrMaterial/agrMaterialCollect/add', { takes: 'agrId agrType' })
protocol('POST agrMaterial/agrMaterialCollect/removeByUserId', { takes: 'agrId createBy' })
protocol('POST sys/storeWatchSheet/add', { takes: follow })
protocol('POST sys/storeWatchSheet/Unfollow', { takes: follow })
protocol('POST newsinformationfollow/newsInformationFollow/add', { takes: 'followPeopleId createBy' })
protocol('POST sys/likesRecord/add', { takes: ratingLike })
protocol('POST sys/likesRecord/deleteLikeRecordByUserId', { takes: ratingLike })
protocol('POST informationlikes/informationLikes/add', { takes: 'likeType likeAssociation createBy' })
protocol('POST information_collection/informationCollection/add', { takes: 'informationNumber createBy type' })
protocol('DELETE information_collection/informationCollection/deleteCollectOrFollowOrLike', { takes: 'createBy informationNumber likeStatus followPeopleId' })

protocol('GET information_collection/informationCollection/queryIsCollectOrIsFollowOrIsLike', {
  takes: 'informationNumber createBy followPeopleId', answers: 'collectStatus likeStatus followStatus',
})
protocol('GET news_information/newsInformation/queryShareLikeCommentCollect', { takes: 'newsId', answers: 'sharingCount likeCount collectionCount' })

protocol('GET informationlikes/informationLikes/getLikeListApp', { takes: 'createBy likeType', answers: news })
protocol('GET informationlikes/informationLikes/getLikeListByNongYouCircle', { takes: 'createBy', answers: post })
protocol('GET information_collection/informationCollection/getCollectListApp', { takes: 'type createBy', answers: `getCollectListApp ${news} ${post} ${supplyCard}` })
protocol('GET sysuserfootprint/sysUserFootprint/getUserFootprintList', { takes: 'userId browseType', answers: `${news} ${workCard} ${workerCard} ${machineCard} ${supplyCard}` })
protocol('GET sys/storeWatchSheet/queryListByUserId', {
  takes: 'userId', answers: 'id type businessOwner enterpriseId eid enterpriseLogo businessLicenseName',
})
