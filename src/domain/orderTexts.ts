type Figure = number | string | null | undefined

/** A sum in whole fen, half a fen counting as one: 0.1 times 3 is 0.3, and 0.67 times 1.5 is 1.01. */
export const multiply = (price: Figure, amount: Figure) => Math.round(Number((Number(price) * Number(amount) * 100).toPrecision(12))) / 100 || 0

/** What one mu costs; an order without a size names the whole sum. */
export const pricePerMu = (total: Figure, mu: Figure) => multiply(total, 1 / (Number(mu) || 1))

const supplyStates: Record<string, string> = { 1: '未付款', 2: '待发货', 3: '已发货', 4: '已完成', 5: '退款/售后', 6: '已取消' }
/** What the assistant calls the state of a supplies order; other states have no name. */
export const supplyOrderText = (state: number | string) => supplyStates[String(state)]

const hireStates: Record<string, string> = { 1: '未付款', 2: '待到达', 3: '工作中', 4: '待确认', 5: '已完成', 7: '已取消' }
export const hireOrderText = (state: number | string) => hireStates[String(state)]
