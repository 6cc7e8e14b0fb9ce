import { Rate } from 'vant/es/rate'
import 'vant/es/rate/style/index'
import { named } from './named'

const stars = [1, 2, 3, 4, 5].map(count => [`.van-rate__item:nth-child(${count})`, { 'aria-label': `${count}星` }])

export default named(Rate, () => Object.fromEntries(stars))
