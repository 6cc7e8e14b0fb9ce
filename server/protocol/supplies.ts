import { protocol } from '../core/protocol'
import { listFilter, supplyCard } from './lists'

const supplies = 'agricultural_material_information/agriculturalMaterialInformation'

const listed = `${supplyCard} different registeredAddress agriculturalMaterialsLabel startingSalesQuantity details salesVolume` as const

const product = `id agriculturalMaterialName agriculturalMaterialType agriculturalMaterialPrice dwName agriculturalMaterialsPhoto detailedDiagram
  registeredAddress address details telephoneContact promiseToShip distributionService expressFee templateId noReason
  productStatus affiliatedCompany companyId businessLicenseName yearEmployment enterpriseLogo realName avatar numberFollowers createBy userId
  taskNumber evaluationScore`
const specification = `id agriculturalMeansProduction formName specificationUnitPrice startingSalesQuantity currentInventory inventoryStatus
  specificationImage`
const rating = 'avatar realName realname commentContent evaluationContent images evaluationChartView'

protocol(`POST ${supplies}/queryAgriculturalMaterialListApp`, { takes: `${listFilter} affiliatedCompany`, answers: listed })
protocol(`POST ${supplies}/getAgriculturalMaterialInformationById`, {
  takes: 'associationNumber browseType createBy',
  answers: `agriculturalMaterialsDetails ${product} agriculturalMaterialSpecifications ${specification} provideServicesList name details
    AgriculturalMaterialOrderEvaluationList ${rating} agriculturalMaterialInformations ${supplyCard} FollowState collectState sellQuantity`,
})
protocol('GET agriculturalmachineryinformation/agriculturalMachineryInformation/getAgriculturalByRecommend', { takes: 'shopId', answers: supplyCard })
protocol(`GET ${supplies}/getStoreRecommend`, {
  takes: 'affiliatedCompany',
  answers: `RECOMMEND id productAbbreviate productIntroduce agriculturalMaterialPrice originalPrice agriculturalMaterialsPhoto
    PRODUCT_IMAGES productCarouselRecomm productRecomm backGround`,
})
protocol(`GET ${supplies}/querySupplyResourceByEnterpriseId`, {
  takes: 'enterpriseId',
  answers: `materialId agriculturalMaterialName agriculturalMaterialsPhoto agriculturalMaterialPrice agriculturalMaterialTypeText
    businessLicenseName yearEmployment agriculturalMaterialsLabel`,
})

protocol(`GET ${supplies}/queryPcPageList`, {
  takes: `productStatus ids agriculturalMaterialName endSales beginSales endPrice beginPrice beginCreateTime endCreateTime
    agriculturalMaterialType affiliatedCompany`,
  answers: 'id productStatus agriculturalMaterialName agriculturalMaterialsPhoto createTime',
})
protocol(`GET ${supplies}/queryState`, { answers: 'underReview removed onSale rejected draft soldOut' })
protocol(`POST ${supplies}/edit`, { takes: 'id productStatus index' })
protocol(`DELETE ${supplies}/delete`, { takes: 'id' })
protocol(`POST ${supplies}/editAndSpecifications`, {
  takes: `id agriculturalMaterialName agriculturalMaterialPrice agriculturalMaterialsPhoto agriculturalMaterialSpecificationsList ${specification}`,
})
