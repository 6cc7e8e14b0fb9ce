import { randomInt } from 'node:crypto'
import { type BaseFormData, identityRequired, legalPerson, MerchantKind, newApplication, SettleInState, type SettleInStates, shopOwner } from '../../src/domain/merchant'
import { nameFault } from '../../src/domain/name'
import { allChannels } from '../../src/domain/payChannel'
import { isMobileNumber } from '../../src/domain/phoneNumber'
import { type Call, on, onPublic, paged, refuse } from '../core/on'
import { submitForApproval, type Approval } from '../core/approval'
import { db as database, newId, type Database } from '../core/database'
import { pathIn } from '../rules/files'
import { addDraftProducts } from '../rules/firstProducts'
import { fits } from '../rules/listFilter'
import { idCardOn, isPicture } from '../rules/papers'
import { sendSms } from '../rules/sms'
import { licenceOf } from '../seed/papers'
import { listedName, type SettleIn } from '../seed/settleIns'
import type { User } from '../seed/users'

const management = 'payMerchantManagement/payMerchantManagement'
const { inReview, settled, unconfirmed, none } = SettleInState
const minute = 60_000

const countWithin = (times: number[], minutes: number) => times.filter(time => time > Date.now() - minutes * minute).length

const ownOf = (db: Database, user: User | undefined, kind: unknown) => db.settleIns.find(one => one.createBy === user?.id && one.subMerType === Number(kind))

onPublic(`GET ${management}/weatherSubMerchantSettled`, ({ user, db }): SettleInStates => {
  const stateOf = (kind: MerchantKind) => ownOf(db, user, kind)?.examineStatus ?? none
  return {
    Identity: user?.verified ? '已认证' : identityRequired,
    MerchantPerson: stateOf(MerchantKind.person), MerchantBusiness: stateOf(MerchantKind.business), MerchantCompany: stateOf(MerchantKind.enterprise),
  }
})

// Only the logged-in user's applications, which hold card and account numbers; the id in the data is ignored
on(`GET ${management}/list`, ({ data, user, db }) => paged(
  db.settleIns
    .filter(one => one.createBy === user.id && one.subMerType === data.subMerType)
    .filter(one => fits(one.examineStatus, data.examineStatus)),
))

/** The bank's own reply, as a JSON text. A refusal by the bank is still a successful request. */
const bankReply = (Message: object, ID = '') => JSON.stringify({ MSG: { Message }, ID })
const accepted = { ReturnCode: '0000', ErrorMessage: '' }
const refused = (ErrorMessage: string) => ({ ReturnCode: 'AP5115', ErrorMessage })

/** The stored path of a picture that was sent as a path or a full address; nothing for pictures elsewhere. */
function pathOf(picture: unknown, request: Request) {
  const path = pathIn(request, picture)
  return isPicture(path) ? path : undefined
}

/** Checks that the form's names and numbers are those on the uploaded documents. */
function objectionToPapers(form: BaseFormData, { user, db, request }: Call) {
  const isOn = (fields: typeof legalPerson | typeof shopOwner, ...sides: unknown[]) => {
    const [front, back] = sides.map(side => pathOf(side, request))
    const card = front && back ? idCardOn(user, front, back) : undefined
    return form[fields.name] === card?.name && form[fields.number] === card?.cardNumber
  }
  if (!isOn(legalPerson, form.corporateCardFront, form.corporateCardOpposite)) return '身份信息与证件照片不一致，请重新上传并验证'
  if (form.subMerType === MerchantKind.person) return undefined
  const { businessLicenseName, businessLicenseCode, businessScope } = licenceOf(user, db)
  const isLicence = form.subMerName === businessLicenseName && form.companyCertNo === businessLicenseCode && [businessScope, '', undefined].includes(form.businessRange)
  if (!pathOf(form.businessLicenseAddress, request) || !isLicence) return '营业执照信息与照片不一致，请重新上传并验证'
  if (form.subMerType === MerchantKind.business) return undefined
  return isOn(shopOwner, form.controllerCertFront, form.controllerCertOpposite) ? undefined : '受益人信息与证件照片不一致，请重新上传并验证'
}

/** Whether another merchant uses this bank account. */
const isTaken = (account: string, userId: string) =>
  database().settleIns.some(one => one.account === account && one.createBy !== userId && (one.examineStatus === inReview || one.examineStatus === settled))
const taken = '该银行账号已被其他商户使用'

function objectionTo(form: BaseFormData, call: Call, earlier?: SettleIn) {
  if (!call.user.verified) return identityRequired
  if (earlier && earlier.examineStatus !== unconfirmed) return earlier.examineStatus === settled ? '您已入驻，无需重复申请' : '您的申请已提交，暂时不能修改'
  // The name of a business comes from its licence, so only persons' names are checked
  const fault = nameFault(form.subMerchantShortName) || (form.subMerType === MerchantKind.person && nameFault(form.subMerName))
  if (fault) return fault
  if (!/^\d{12,19}$/.test(form.account)) return '银行账号不正确，请核对后重试'
  if (isTaken(form.account, call.user.id)) return taken
  if (!isMobileNumber(form.mobilePhone)) return '银行预留手机号不正确，请核对后重试'
  if (earlier && countWithin(earlier.atBank.sends, 10) >= 5) return '操作太频繁，请稍后再试'
  return objectionToPapers(form, call)
}

/** Takes only the fields of the form from a request, so that users can't change the state of their application, for example. */
function fieldsOf(data: Record<string, unknown>, kind: MerchantKind): BaseFormData {
  const blank = { ...newApplication(kind), corporateCardFront: '', corporateCardOpposite: '', businessLicenseAddress: '', controllerCertFront: '', controllerCertOpposite: '' }
  const sent = Object.keys(blank).filter(field => ['string', 'number'].includes(typeof data[field])).map(field => [field, data[field]])
  return { ...blank, ...Object.fromEntries(sent), subMerType: kind }
}

/** The bank's check of the account: an enterprise gets a small amount on it, others an SMS code. Both arrive in the demo inbox. */
function sendProof({ subMerType, mobilePhone, account }: BaseFormData) {
  const isAmount = subMerType === MerchantKind.enterprise
  const proof = isAmount ? (randomInt(1, 1000) / 100).toFixed(2) : String(randomInt(1_000_000)).padStart(6, '0')
  sendSms(mobilePhone, isAmount
    ? `【合作银行】您尾号${account.slice(-4)}的账户收到商户验资款${proof}元，请在入驻页面填写该金额。`
    : `【合作银行】您正在办理商户入驻，验证码${proof}，5分钟内有效，请勿告诉他人。`, proof)
  return { proof, until: isAmount ? Infinity : Date.now() + 5 * minute }
}

on(`POST ${management}/add`, call => {
  const { data, user, db } = call
  const kind = Object.values(MerchantKind).find(one => one === data.subMerType) ?? refuse('请选择商户类型')
  const earlier = ownOf(db, user, kind)
  const form = fieldsOf(data, kind)
  const objection = objectionTo(form, call, earlier)
  if (objection) return bankReply({ TrxResponse: refused(objection) })
  const application: SettleIn = {
    ...form, id: earlier?.id ?? newId(), createBy: user.id, examineStatus: unconfirmed, subMerId: newId(), channels: allChannels,
    atBank: { ...sendProof(form), sends: [Date.now(), ...earlier?.atBank.sends ?? []], wrong: earlier?.atBank.wrong ?? [] },
  }
  db.settleIns = [application, ...db.settleIns.filter(one => one !== earlier)]
  return bankReply({ TrxResponse: { ...accepted, SubMerId: application.subMerId } }, application.id)
})

function objectionToProof({ subMerType, atBank, ...application }: SettleIn, { account, verificationCode, randomAmount }: Record<string, unknown>) {
  const [what, isRight] = subMerType === MerchantKind.enterprise
    ? ['验资额', Number(randomAmount) === Number(atBank.proof)]
    : ['验证码', verificationCode === atBank.proof]
  if (!atBank.proof || atBank.until! < Date.now()) return `${what}已失效，请重新获取`
  if (countWithin(atBank.wrong, 24 * 60) >= 5) return '错误次数太多，请明天再试'
  if (account !== application.account) return `银行账号已变化，请重新获取${what}`
  // Another merchant may have taken the account in the meantime
  if (isTaken(application.account, application.createBy)) return taken
  if (isRight) return undefined
  atBank.wrong.push(Date.now())
  return `${what}不正确，请核对后重试`
}

const approval: Approval<SettleIn> = {
  isWaiting: one => one.examineStatus === inReview,
  decide(one) {
    one.examineStatus = settled
    addDraftProducts(database(), one.createBy)
    // Not to `mobilePhone`, which is only for the bank
    sendSms(database().users.find(user => user.id === one.createBy)!.phone, '【青垄禾】您的入驻申请已通过，现在可以收款了。上架商品请打开“我的”里的“我的商品”。')
  },
}

on(`POST ${management}/merchantSynchronousConfirm`, ({ data, user, db, request }) => {
  const application = db.settleIns.find(one => one.createBy === user.id && one.examineStatus === unconfirmed && one.subMerId === data.subMerId)
  if (!application) return bankReply(refused(data.subMerId ? '验证信息已失效，请重新发送' : '请先获取验证码'))
  const third = application.subMerType === MerchantKind.person ? 'Evidence' : 'BusinessLicense'
  const { certificateMap: papers = {} } = data
  if (!(['CardFront', 'CardOpposite', third] as const).every(paper => pathOf(papers[paper], request))) return bankReply(refused('证件照片不完整，请重新上传'))
  const objection = objectionToProof(application, data)
  if (objection) return bankReply(refused(objection))

  // The bank's SMS code also proves the user's phone number, if it is the same
  if (application.subMerType !== MerchantKind.enterprise && application.mobilePhone === user.phone) db.unproved.delete(user.id)
  Object.assign(application, {
    examineStatus: inReview, atBank: { sends: [], wrong: [] },
    ...(third === 'Evidence' && { merchantEvidence: papers.Evidence, subMerName: listedName(application.subMerId, application.subMerName) }),
  })
  submitForApproval('settleIns', application.id, approval)
  return bankReply(accepted, application.id)
})
