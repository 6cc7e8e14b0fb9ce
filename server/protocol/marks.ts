import { protocol } from '../core/protocol'
import { machineCard, supplyCard, workCard, workerCard } from './lists'

const news = 'id informationLabels informationName promotionalImage informationalTitle updateTime sourceInformation'
const post = 'nongyouCircleId avatar realName position createTime content images videos'

const follow = 'concernType createBy concernId id'
const ratingLike = 'correlationType correlationId'

protocol({
  'POST homePage/addPageView': { takes: 'id type' },
  'POST agrStore/agrStoreVisitor/add': { takes: 'createBy storeId storeType commodityId' },
  'POST wxshare/WxShareController/add': { takes: 'infoNo wxShareType resourceType' },
  'POST information_sharing/informationSharing/add': { takes: 'informationNumber sharingChannels' },

  'POST agrMaterial/agrMaterialCollect/add': { takes: 'agrId agrType' },
  'POST agrMaterial/agrMaterialCollect/removeByUserId': { takes: 'agrId createBy' },
  'POST sys/storeWatchSheet/add': { takes: follow },
  'POST sys/storeWatchSheet/Unfollow': { takes: follow },
  'POST newsinformationfollow/newsInformationFollow/add': { takes: 'followPeopleId createBy' },
  'POST sys/likesRecord/add': { takes: ratingLike },
  'POST sys/likesRecord/deleteLikeRecordByUserId': { takes: ratingLike },
  'POST informationlikes/informationLikes/add': { takes: 'likeType likeAssociation createBy' },
  'POST information_collection/informationCollection/add': { takes: 'informationNumber createBy type' },
  'DELETE information_collection/informationCollection/deleteCollectOrFollowOrLike': { takes: 'createBy informationNumber likeStatus followPeopleId' },

  'GET information_collection/informationCollection/queryIsCollectOrIsFollowOrIsLike': {
    takes: 'informationNumber createBy followPeopleId', answers: 'collectStatus likeStatus followStatus',
  },
  'GET news_information/newsInformation/queryShareLikeCommentCollect': { takes: 'newsId', answers: 'sharingCount likeCount collectionCount' },

  'GET informationlikes/informationLikes/getLikeListApp': { takes: 'createBy likeType', answers: news },
  'GET informationlikes/informationLikes/getLikeListByNongYouCircle': { takes: 'createBy', answers: post },
  'GET information_collection/informationCollection/getCollectListApp': { takes: 'type createBy', answers: `getCollectListApp ${news} ${post} ${supplyCard}` },
  'GET sysuserfootprint/sysUserFootprint/getUserFootprintList': { takes: 'userId browseType', answers: `${news} ${workCard} ${workerCard} ${machineCard} ${supplyCard}` },
  'GET sys/storeWatchSheet/queryListByUserId': {
    takes: 'userId', answers: 'id type businessOwner enterpriseId eid enterpriseLogo businessLicenseName',
  },
})
