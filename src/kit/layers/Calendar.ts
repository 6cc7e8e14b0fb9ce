import { Calendar } from 'vant/es/calendar'
import 'vant/es/calendar/style/index'
import { closedByBack } from './closedByBack'

export default closedByBack(Calendar)
