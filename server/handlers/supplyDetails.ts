import { onOpen } from '../core/on'
import { hasMarked, leaveFootprint } from '../lists/marks'
import { ownerOf } from '../lists/owner'

onOpen('POST agricultural_material_information/agriculturalMaterialInformation/getAgriculturalMaterialInformationById', ({ data, user, db }) => {
  const product = db.supplies.find(one => one.id === String(data.associationNumber))
  if (!product) return {}
  leaveFootprint({ data, user, db }, 'supply', product.id)
  const owner = ownerOf(db, product, user)
  return {
    agriculturalMaterialsDetails: { ...product, ...owner },
    agriculturalMaterialSpecifications: db.specifications.filter(one => one.agriculturalMeansProduction === product.id),
    FollowState: owner.followStatus,
    // An empty state would leave the star on the page as it is
    collectState: hasMarked(db.favourites, user, product.id) ? 1 : 2,
  }
})
