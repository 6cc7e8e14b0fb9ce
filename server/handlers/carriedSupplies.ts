import { onOpen } from '../core/on'
import { suppliesWith } from '../rules/supplies'

onOpen('GET agricultural_material_information/agriculturalMaterialInformation/selectListByIds', ({ data, db }) => suppliesWith(db, data.ids))
