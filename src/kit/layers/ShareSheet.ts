import { ShareSheet } from 'vant/es/share-sheet'
import 'vant/es/share-sheet/style/index'
import { closedByBack } from './closedByBack'

export default closedByBack(ShareSheet)
