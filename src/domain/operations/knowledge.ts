/*
 * Types the requests for experts, the technical library, knowledge and news categories, and crop
 * varieties. Varieties can be reached from broad to narrow: CropCarietyClassification gives a
 * number per cropVariety, selectApprovedNameList gives pairs of id and name, and queryById opens
 * one full Variety.
 */
import type { Expert, ListedExpert } from '../expert'
import type { LibraryEntry } from '../library'
import type { CategoryKind, KnowledgeCategory } from '../news'
import type { Variety } from '../variety'

declare module '../operation' {
  interface Operations {
    'POST expert/expertConsultationSession/add': { takes: { expertId: string; problem: string } }
    'GET expert/expertCertification/list': { takes: PageAsked; answers: ListedExpert[] }
    'GET expert/expertCertification/queryByUserId': { takes: { userId: string }; answers: Expert }
    'GET expert/expertConsultationSession/queryByIdAndExpertId': { takes: { expertId: string }; answers: { problem: string }[] }
    'GET knowledge/technicalLibrary/queryById': { takes: { id: string }; answers: LibraryEntry }
    'GET varietydetail/varietyDetail/CropCarietyClassification': { takes: { knowledgeClassify: string }; answers: { cropVariety: string; num: number }[] }
    'GET knowledgeinformationclassification/knowledgeInformationClassification/list': {
      /**
       * Knowledge categories are asked for with page fields, news categories by their type alone.
       * The literal kind in each branch is what lets the compiler tell the two bodies apart.
       */
      takes: { knowledgeInformationType: CategoryKind.knowledge } & PageAsked | { knowledgeInformationType: CategoryKind.news }
      answers: KnowledgeCategory[]
    }
    'GET varietydetail/varietyDetail/getTypes': { answers: string[] }
    'GET knowledge/technicalLibrary/list': {
      /**
       * The page fields are spelled out because here they admit more than numbers; both keys must
       * still be present.
       */
      takes: { classification: string; name: string; status: 'Y'; pageNo: number | ''; pageSize: number | '' }
      answers: LibraryEntry[]
    }
    'GET varietydetail/varietyDetail/selectApprovedNameList': { takes: { knowLedqeld: string; cropVariety?: string }; answers: { id: string; approvedName: string }[] }
    'GET varietydetail/varietyDetail/list': { takes: { ids?: string | string[]; approvedName?: string } & PageAsked; answers: Variety[] }
    'GET varietydetail/varietyDetail/getList': {
      /**
       * Record turns all five names into required strings, so a filter that is not in use still
       * has to be passed. exitNot and geneticallyModified are text too, and a boolean would be
       * rejected.
       */
      takes: Record<'date' | 'exitNot' | 'geneticallyModified' | 'cropVariety' | 'approvedName', string> & { varietyType: number } & PageAsked
      answers: Variety[]
    }
    'GET varietydetail/varietyDetail/queryById': { takes: { id: string }; answers: Variety }
  }
}
