import { ImagePreview } from 'vant/es/image-preview'
import 'vant/es/image-preview/style/index'
import { closedByBack } from './closedByBack'

export default closedByBack(ImagePreview)
