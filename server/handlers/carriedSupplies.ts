import { onPublic } from '../core/on'
import { suppliesWith } from '../rules/supplies'

onPublic('GET agricultural_material_information/agriculturalMaterialInformation/selectListByIds', ({ data, db }) => suppliesWith(db, data.ids))
