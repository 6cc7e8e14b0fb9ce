import { protocol } from '../core/protocol'

// Likes, favourites and footprints come as the records that the cards in lists show
const news = 'id informationLabels informationName promotionalImage informationalTitle updateTime sourceInformation'
const post = 'nongyouCircleId avatar realName position createTime content images videos'
const supply = `materialId agriculturalMaterialsPhoto labelName agriculturalMaterialName serviceValue agriculturalMaterialPrice itemText
  originalPrice yearEmployment businessLicenseName pageView`
const machine = `machineryId id hostPicture affiliatedCompany machineryName rentalRequirementName machineTypeName cropName rentalUnitPrice
  serviceValue taskNumber chineseAddress pageView`
const worker = `createBy lookFarmPeopleId avatar realName receiveOrderPrice sex ageRange receiveOrderRequirement industryName number
  workAddress pageView`
const work = `farmWorkId workId anew workTitle workDetails workQuotation lowestPrice workloadUnit industryRequired chineseAddress createTime
  releaseTime avatar contactName`

const follow = 'concernType createBy concernId id'
const reviewLike = 'correlationType correlationId'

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
  'POST sys/likesRecord/add': { takes: reviewLike },
  'POST sys/likesRecord/deleteLikeRecordByUserId': { takes: reviewLike },
  'POST informationlikes/informationLikes/add': { takes: 'likeType likeAssociation createBy' },
  'POST information_collection/informationCollection/add': { takes: 'informationNumber createBy type' },
  'DELETE information_collection/informationCollection/deleteCollectOrFollowOrLike': { takes: 'createBy informationNumber likeStatus followPeopleId' },

  'GET information_collection/informationCollection/queryIsCollectOrIsFollowOrIsLike': {
    takes: 'informationNumber createBy followPeopleId', answers: 'collectStatus likeStatus followStatus',
  },
  'GET news_information/newsInformation/queryShareLikeCommentCollect': { takes: 'newsId', answers: 'sharingCount likeCount collectionCount' },

  'GET informationlikes/informationLikes/getLikeListApp': { takes: 'createBy likeType', answers: news },
  'GET informationlikes/informationLikes/getLikeListByNongYouCircle': { takes: 'createBy', answers: post },
  'GET information_collection/informationCollection/getCollectListApp': { takes: 'type createBy', answers: `getCollectListApp ${news} ${post} ${supply}` },
  'GET sysuserfootprint/sysUserFootprint/getUserFootprintList': { takes: 'userId browseType', answers: `${news} ${work} ${worker} ${machine} ${supply}` },
  'GET sys/storeWatchSheet/queryListByUserId': {
    takes: 'userId', answers: 'id type businessOwner enterpriseId eid enterpriseLogo businessLicenseName',
  },
})
