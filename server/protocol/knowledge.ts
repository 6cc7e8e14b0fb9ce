/*
 * Declares the requests for the knowledge pages: library articles, crop varieties and experts.
 * `entry`, `variety` and `expert` describe one record of each kind. The list and the single record
 * share the same names for articles and varieties, while a single expert has more than a listed
 * one.
 */
import { protocol } from '../core/protocol'

const entry = 'id title registrationNo content picture classification status'
/**
 * Three replies use this list: both variety lists and the single variety.
 */
const variety = `id approvedName approvalId cropVariety approvalYear geneticallyModified exitNot launchBatch approvedBy breedingUnit
  varietySource suitablePlantArea characteristics yieldResistance cultivationMeasure approvedImages varietyType`
const expert = 'createBy name profilePicture type_dictText score popularity briefIntroduction'

protocol('GET knowledgeinformationclassification/knowledgeInformationClassification/list', {
  takes: 'knowledgeInformationType', answers: 'id knowledgeInformationName knowledgeInformationIcon knowledgeInformationType',
})
protocol('GET knowledge/technicalLibrary/list', { takes: 'classification name status', answers: entry })
protocol('GET knowledge/technicalLibrary/queryById', { takes: 'id', answers: entry })

protocol('GET varietydetail/varietyDetail/list', { takes: 'ids approvedName', answers: variety })
protocol('GET varietydetail/varietyDetail/getTypes', {})
// Four of these filters, such as `cropVariety` and `exitNot`, have the same names as fields of the
// reply; `date` has no field of that name there.
protocol('GET varietydetail/varietyDetail/getList', { takes: 'date exitNot geneticallyModified cropVariety varietyType approvedName', answers: variety })
protocol('GET varietydetail/varietyDetail/queryById', { takes: 'id', answers: variety })
protocol('GET varietydetail/varietyDetail/CropCarietyClassification', { takes: 'knowledgeClassify', answers: 'cropVariety num' })
// Returns just `id` and `approvedName`, unlike the lists above, which return whole varieties.
protocol('GET varietydetail/varietyDetail/selectApprovedNameList', { takes: 'knowLedqeld cropVariety', answers: 'id approvedName' })

protocol('GET expert/expertCertification/list', { answers: expert })
// Adds seven names to `expert`, among them `type`, which stands beside `type_dictText` from the
// shared list.
protocol('GET expert/expertCertification/queryByUserId', {
  takes: 'userId', answers: `${expert} type field phone expertCertificationList evaluationTime evaluate`,
})
protocol('GET expert/expertConsultationSession/queryByIdAndExpertId', { takes: 'expertId', answers: 'problem' })
// Takes the same two names that the request above uses, `expertId` to ask and `problem` in the
// reply.
protocol('POST expert/expertConsultationSession/add', { takes: 'expertId problem' })
