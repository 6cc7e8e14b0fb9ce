import { onOpen, paged } from '../core/on'

onOpen('GET knowledgeinformationclassification/knowledgeInformationClassification/list', ({ data, db }) =>
  paged(db.knowledgeCategories.filter(one => one.knowledgeInformationType === Number(data.knowledgeInformationType)), data))
