import { onOpen } from '../core/on'
import { findSupplies } from '../rules/supplies'

onOpen('POST agricultural_material_information/agriculturalMaterialInformation/queryAgriculturalMaterialListApp', ({ data, db }) => findSupplies(db, data))
