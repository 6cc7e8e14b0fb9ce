import { ActionSheet } from 'vant/es/action-sheet'
import 'vant/es/action-sheet/style/index'
import { closedByBack } from './closedByBack'

export default closedByBack(ActionSheet)
