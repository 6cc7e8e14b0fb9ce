/*
 * Types the requests for supplies: lists and recommendations for buyers, a supply's details, and
 * the edits, counts and paged list of managed supplies. These are types only, so nothing here
 * checks a reply at run time.
 */
import type { SupplyDetail } from '../details'
import type { SupplyCard, SupplyItem } from '../feedItem'
import type { SuppliesAsked } from '../listFilter'
import type { ManagedSupply, SupplyCounts, SupplyEdit, SupplyFilter } from '../managedSupply'
import type { FootprintKind } from '../mark'
import type { Showcase } from '../shop'
import type { SupplyState } from '../supply'

/**
 * The imports above make this a module, so the block adds to `../operation` instead of declaring a
 * new module.
 */
declare module '../operation' {
  // Interfaces of the same name merge. A key that is declared again with a different type is a
  // compile error.
  interface Operations {
    'GET agricultural_material_information/agriculturalMaterialInformation/querySupplyResourceByEnterpriseId': {
      takes: { enterpriseId: string }
      /**
       * Picked from `SupplyItem`, so a change of a field's type there reaches this reply as well.
       * The text of the type is added here and may be missing.
       */
      answers: (Pick<SupplyItem, 'materialId' | 'agriculturalMaterialName' | 'agriculturalMaterialsPhoto' | 'agriculturalMaterialPrice'
        | 'businessLicenseName' | 'yearEmployment' | 'agriculturalMaterialsLabel'>
        & { agriculturalMaterialTypeText?: string })[]
    }
    'GET agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByRecommend': { takes: { shopId: string }; answers: SupplyCard[] }
    'DELETE agricultural_material_information/agriculturalMaterialInformation/delete': { takes: { id: string }; answers: string }
    'POST agricultural_material_information/agriculturalMaterialInformation/edit': { takes: { id: string; productStatus: SupplyState; index: number }; answers: string }
    'POST agricultural_material_information/agriculturalMaterialInformation/editAndSpecifications': { takes: SupplyEdit; answers: string }
    'GET agricultural_material_information/agriculturalMaterialInformation/queryPcPageList': { takes: SupplyFilter & PageAsked; answers: PageResult<ManagedSupply> }
    'GET agricultural_material_information/agriculturalMaterialInformation/queryState': { answers: SupplyCounts }
    'POST agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp': { takes: SuppliesAsked; answers: SupplyItem[] }
    'GET agricultural_material_information/agriculturalMaterialInformation/getStoreRecommend': { takes: { affiliatedCompany: string } & PageAsked; answers: Showcase }
    'POST agricultural_material_information/agriculturalMaterialInformation/getAgriculturalMaterialInformationById': {
      /**
       * Only the association number is required; a caller may leave out the footprint kind and the
       * user.
       */
      takes: { associationNumber: string; browseType?: FootprintKind; createBy?: string }
      answers: SupplyDetail
    }
  }
}
