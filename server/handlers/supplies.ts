import { onPublic } from '../core/on'
import { findSupplies } from '../rules/supplies'

onPublic('POST agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp', ({ data, db }) => findSupplies(db, data))
