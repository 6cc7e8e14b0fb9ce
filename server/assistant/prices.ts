import { cropIn } from '../../src/domain/crops'
import { producePrices } from '../seed/producePrices'
import { namesSupply } from './finding'
import type { Reply, Thought } from './question'

export const priceTable = (cont: string, rows = producePrices()): Reply => ({
  itemType: 'command',
  cont,
  command: [{
    commandType: '农产品', commandName: '农产品价格', page: '/pages/agriculturalProducts/agriculturalProducts', dataList: rows,
  }],
})

/** What the harvest brings; what seeds, machines and hands cost is asked elsewhere. */
export const tellPrices: Thought = ({ text }) => {
  if (!/多少钱|(?<!评)价|行情|几块|几毛|涨|跌|收购|怎么卖|卖给谁|好卖/.test(text)) return undefined
  if (namesSupply(text) || /苗|肥|药|膜|机|农资|雇|工钱|工价|找人|收割|每天|一天|一亩/.test(text)) return undefined
  const rows = producePrices()
  const crop = cropIn(text)
  const row = rows.find(one => one.productsName === crop)
  if (!row) return priceTable(crop ? `价格表里暂时没有${crop}，先看看今天的其他农产品：` : '今天价格表里的农产品：', rows)
  const change = Number(row.productsPictureContrast)
  const against = change ? `比昨天${change > 0 ? '涨' : '跌'}了${Math.abs(change)}%` : '和昨天一样'
  return priceTable(`今天${crop}每斤${row.productsPrice}元，${against}。各家收购价会有出入，卖之前多问两家。`, [row])
}
