import { protocol } from '../core/protocol'

const entry = 'id title registrationNo content picture classification status'
const variety = `id approvedName approvalId cropVariety approvalYear geneticallyModified exitNot launchBatch approvedBy breedingUnit
  varietySource suitablePlantArea characteristics yieldResistance cultivationMeasure approvedImages varietyType`
const expert = 'createBy name profilePicture type_dictText score popularity briefIntroduction'

protocol({
  'GET knowledgeinformationclassification/knowledgeInformationClassification/list': {
    takes: 'knowledgeInformationType', answers: 'id knowledgeInformationName knowledgeInformationIcon knowledgeInformationType',
  },
  'GET knowledge/technicalLibrary/list': { takes: 'classification name status', answers: entry },
  'GET knowledge/technicalLibrary/queryById': { takes: 'id', answers: entry },

  'GET varietydetail/varietyDetail/list': { takes: 'ids approvedName', answers: variety },
  'GET varietydetail/varietyDetail/getTypes': {},
  'GET varietydetail/varietyDetail/getList': { takes: 'date exitNot geneticallyModified cropVariety varietyType approvedName', answers: variety },
  'GET varietydetail/varietyDetail/queryById': { takes: 'id', answers: variety },
  'GET varietydetail/varietyDetail/CropCarietyClassification': { takes: 'knowledgeClassify', answers: 'cropVariety num' },
  'GET varietydetail/varietyDetail/selectApprovedNameList': { takes: 'knowLedqeld cropVariety', answers: 'id approvedName' },

  'GET expert/expertCertification/list': { answers: expert },
  'GET expert/expertCertification/queryByUserId': {
    takes: 'userId', answers: `${expert} type field phone expertCertificationList evaluationTime evaluate`,
  },
  'GET expert/expertConsultationSession/queryByIdAndExpertId': { takes: 'expertId', answers: 'expertId problem' },
  'POST expert/expertConsultationSession/add': { takes: 'expertId problem' },
})
