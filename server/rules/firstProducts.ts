import { regionText } from '../../src/domain/address'
import { Postage, SupplyState } from '../../src/domain/supply'
import { newId, stamp, type Database } from '../core/database'
import { type StoredSupply, stockWord } from '../seed/supplies'

const drafts = [
  { category: '粮油', agriculturalMaterialName: '自家小麦面粉 10斤', agriculturalMaterialPrice: 30, dwName: '袋', picture: '/produce/wheat.svg' },
  { category: '蔬菜', agriculturalMaterialName: '自家大白菜 10斤', agriculturalMaterialPrice: 12, dwName: '份', picture: '/produce/cabbage.svg' },
]

/** The app has no form for new products, so a merchant without any gets two drafts to edit and submit. */
export function addDraftProducts(db: Database, userId: string) {
  const seller = db.users.find(one => one.id === userId)
  if (!seller || db.supplies.some(one => one.createBy === userId && !one.deleted)) return
  const shop = db.enterprises.find(one => one.createBy === userId)
  for (const { category, picture, ...words } of drafts) {
    const product: StoredSupply = {
      ...words,
      id: newId(),
      agriculturalMaterialType: db.categories.find(one => one.name === category && one.code.startsWith('C07'))!.id,
      details: '',
      address: '山东菏泽',
      agriculturalMaterialsPhoto: picture,
      detailedDiagram: picture,
      registeredAddress: shop?.registeredAddress ?? regionText(seller.userAddress),
      telephoneContact: seller.phone,
      promiseToShip: '1',
      distributionService: Postage.free,
      expressFee: 0,
      templateId: '',
      noReason: 'false',
      labelName: '',
      agriculturalMaterialsLabel: [],
      productStatus: SupplyState.draft,
      createBy: userId,
      affiliatedCompany: shop?.id ?? '',
      createTime: stamp(),
    }
    db.supplies.push(product)
    db.specifications.push({
      id: newId(), agriculturalMeansProduction: product.id, formName: `1${words.dwName}`, specificationUnitPrice: words.agriculturalMaterialPrice,
      startingSalesQuantity: 1, currentInventory: 10, inventoryStatus: stockWord(10), specificationImage: picture,
    })
  }
}
