import { onPublic, paged } from '../core/on'

onPublic('GET knowledgeinformationclassification/knowledgeInformationClassification/list', ({ data, db }) =>
  paged(db.knowledgeCategories.filter(one => one.knowledgeInformationType === data.knowledgeInformationType), data))
