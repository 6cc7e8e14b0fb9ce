const supplyStates: Record<string, string> = { 1: '未付款', 2: '待发货', 3: '已发货', 4: '已完成', 5: '退款/售后', 6: '已取消' }
/** What the assistant calls the state of a supplies order; other states have no name. */
export const supplyOrderText = (state: number | string) => supplyStates[String(state)]

const hireStates: Record<string, string> = { 1: '未付款', 2: '待到达', 3: '工作中', 4: '待确认', 5: '已完成', 7: '已取消' }
export const hireOrderText = (state: number | string) => hireStates[String(state)]
