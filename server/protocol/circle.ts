import { protocol } from '../core/protocol'

const comment = `id articleId replyId comment commentator commentatorAvatar replyPersonId replyPerson commentLikeLogo`
const form = 'content images videos position longitude latitude state'
const post = `id createBy realName avatar ${form} reviewComments releaseTime createTime pageView number likeLogo collectLogo realnames
  commentList ${comment}`
const approval = `id dataId state approvalOpinion approverName approvalTime createBy realname phone content images videos createTime`
const filter = 'createTimeBegin createTimeEnd state content dataId createBy phone'

protocol({
  'GET system/nongyouCircleComment/queryList': { takes: 'createBy', answers: post },
  'GET system/nongyouCircle/selectNongyouCircleById': { takes: 'id userId', answers: `${post} userList` },
  'GET system/nongyouCircle/farmerCircleGroupingList': {
    takes: 'createBy createDate state', answers: 'createTime nongyouCircleList id content images videos',
  },
  'POST system/nongyouCircle/add': { takes: form },
  'POST system/nongyouCircle/edit': { takes: `id createBy ${form}` },
  'POST system/nongyouCircle/reApprove': { takes: `id createBy ${form}` },
  'DELETE system/nongyouCircle/delete': { takes: 'id' },
  'POST system/nongyouCircleComment/add': { takes: comment },
  'DELETE system/nongyouCircleComment/delete': { takes: 'id' },

  // For operators
  'GET system/nongyouCircle/list': { takes: filter, answers: 'id state content images videos phone approvalTime createTime' },
  'GET system/reviewRecordNongyouCircle/list': { takes: filter, answers: approval },
  'GET system/reviewRecordNongyouCircle/queryById': { takes: 'id', answers: approval },
  'PUT system/reviewRecordNongyouCircle/edit': { takes: 'id dataId approvalOpinion state' },
  'DELETE system/reviewRecordNongyouCircle/delete': { takes: 'id' },
})
