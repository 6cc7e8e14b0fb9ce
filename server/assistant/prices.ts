import { cropIn } from '../reading/crops'
import { producePrices } from '../seed/producePrices'
import { command, type Reply, type AnswerFunction } from './question'

export const priceTable = (cont: string, rows = producePrices()): Reply =>
  command(cont, { commandType: '农产品', commandName: '农产品价格', page: '/pages/agriculturalProducts/agriculturalProducts', dataList: rows })

/** Prices of farm produce. Prices of supplies, machines and workers come with the search for them. */
export const tellPrices: AnswerFunction = ({ plain }) => {
  const rows = producePrices()
  const crop = cropIn(plain)
  const row = rows.find(one => one.productsName === crop)
  if (!row) return priceTable(crop ? `价格表里暂时没有${crop}，先看看今天的其他农产品：` : '今天价格表里的农产品：', rows)
  const change = Number(row.productsPictureContrast)
  const against = change ? `比昨天${change > 0 ? '涨' : '跌'}了${Math.abs(change)}%` : '和昨天一样'
  return priceTable(`今天${crop}每斤${row.productsPrice}元，${against}。各家收购价会有出入，卖之前多问两家。`, [row])
}
