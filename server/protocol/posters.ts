import { protocol } from '../core/protocol'

protocol('GET wxshare/WxShareController/querySharedPoster', { takes: 'resourceType infoId', answers: 'Picture Title Price OriginalPrice' })
protocol('POST agricultural_material_information/agriculturalMaterialInformation/createPosterImage', {
  takes: 'mainImage title price originalPrice openUrl',
})
protocol('POST imageUnderstanding/imageUnderstanding/createPosterImage', { takes: 'mainImage title' })
