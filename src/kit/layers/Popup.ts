import { Popup } from 'vant/es/popup'
import 'vant/es/popup/style/index'
import { closedByBack } from './closedByBack'

export default closedByBack(Popup)
