import { protocol } from '../core/protocol'

const editable = 'realname sex birthday userAddress avatar'

protocol('GET sys/user/getUserById', { answers: `${editable} inviteCode` })
protocol('POST sys/user/editBasicInformation', { takes: `id ${editable}` })
protocol('POST sys/sysUserPersonalization/editByUserId', { takes: 'userId recommendSwitch' })
protocol('GET sys/sysInviteCode/list', { takes: 'inviteCode' })
protocol('POST sys/user/edit', { takes: 'inviteCode id' })

protocol('GET sys/user/getUserProfile', {
  takes: 'userId',
  answers: `sysUser identity realname avatar authStatus permission deviceManage mySmartFarmland totalPlotSize totalCropType
    statistics like collect footprint followWithInterest couponNumber`,
})
protocol('GET sys/user/userById', { takes: 'userId', answers: 'id avatar operatingName realname totalNumber phone' })

protocol('POST feedback/helpAndFeedback/add', { takes: 'questionType problem contactInformation filePath' })
protocol('GET system_settings/systemSettings/list', { takes: 'category', answers: 'content' })
