import { onOpen } from '../core/on'
import { ownerOf } from '../lists/owner'

onOpen('POST agricultural_material_information/agriculturalMaterialInformation/getAgriculturalMaterialInformationById', ({ data, db }) => {
  const product = db.supplies.find(one => one.id === String(data.associationNumber))
  if (!product) return {}
  return {
    agriculturalMaterialsDetails: { ...product, ...ownerOf(db, product) },
    agriculturalMaterialSpecifications: db.specifications.filter(one => one.agriculturalMeansProduction === product.id),
  }
})
