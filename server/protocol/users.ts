import { protocol } from '../core/protocol'

const editable = 'realname sex birthday userAddress avatar'

protocol({
  'GET sys/user/getUserById': { answers: `${editable} inviteCode` },
  'POST sys/user/editBasicInformation': { takes: `id ${editable}` },
  'POST sys/sysUserPersonalization/editByUserId': { takes: 'userId recommendSwitch' },
  'GET sys/sysInviteCode/list': { takes: 'inviteCode' },
  'POST sys/user/edit': { takes: 'inviteCode id' },

  'GET sys/user/getUserProfile': {
    takes: 'userId',
    answers: `sysUser identity realname avatar authStatus permission deviceManage mySmartFarmland totalPlotSize totalCropType
      statistics like collect footprint followWithInterest couponNumber`,
  },
  'GET sys/user/userById': { takes: 'userId', answers: 'id avatar operatingName realname totalNumber phone' },

  'POST feedback/helpAndFeedback/add': { takes: 'questionType problem contactInformation filePath' },
  'GET system_settings/systemSettings/list': { takes: 'category', answers: 'content' },
})
