import { protocol } from '../core/protocol'

const application = `id subMerType isNewFlag certificateType subMerContactType applyService announce companyCertType companyCertNo
  subMerName subMerchantShortName subMerClass industry servicePhone address businessRange businessLicenseAddress
  contactName certificateNo certificateBegDate frCertEndDate frResidence corporateCardFront corporateCardOpposite
  subMerContactName subMerContactCert merMobilePhone subMerContactMail
  controllerCertType controllerName controllerCertNo controllerCertBegDate controllerCertEndDate controllerResidence
  controllerCertFront controllerCertOpposite frIsController
  agentCertType agentName agentCertNo agentCertBegDate agentCertEndDate agentResidence frIsAgent
  account accountName bankName accountType mobilePhone RandomAmount`

protocol('GET payMerchantManagement/payMerchantManagement/weatherSubMerchantSettled', { answers: 'Identity MerchantPerson MerchantBusiness MerchantCompany' })
protocol('GET payMerchantManagement/payMerchantManagement/list', {
  takes: 'createBy subMerType examineStatus', answers: `${application} subMerId examineStatus merchantEvidence`,
})
// These two answer the bank's reply as a text
protocol('POST payMerchantManagement/payMerchantManagement/add', { takes: application })
protocol('POST payMerchantManagement/payMerchantManagement/merchantSynchronousConfirm', {
  takes: 'subMerId account verificationCode randomAmount certificateMap CardFront CardOpposite BusinessLicense Evidence',
})
