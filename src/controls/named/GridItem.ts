import { GridItem } from 'vant/es/grid-item'
import 'vant/es/grid-item/style/index'
import { named } from './named'

export default named(GridItem, () => ({ '.van-icon__image': { role: 'presentation' } }))
