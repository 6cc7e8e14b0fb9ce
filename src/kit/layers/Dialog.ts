import { Dialog } from 'vant/es/dialog'
import 'vant/es/dialog/style/index'
import { closedByBack } from './closedByBack'

export default closedByBack(Dialog)
