import { protocol } from '../core/protocol'

protocol('GET agricultural_products/agriculturalProducts/list', {
  takes: 'releaseDate productsState areaProvince areaCity',
  answers: 'productsName productsPicture productsPrice productsPictureContrast releaseDate',
})
protocol('GET sys/areaCode/provincialMunicipalLevel', { answers: 'code approvedName areaCodeList' })
