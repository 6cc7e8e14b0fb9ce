/** Reasons to cancel an order, or to ask for a refund before the goods have arrived. Their values count from "1". */
export const notReceivedReasons = ['商品无货', '发货时间问题', '不想要了', '商品错选/多选', '地址信息填写错误', '商品降价', '价格高于其他平台', '没用/少用/错用优惠券']

/** Reasons for a refund after the goods have arrived. */
export const receivedReasons = ['七天无理由', '商品出现异常', '与描述不符', '包裹/收货异常', '发票问题', '其他']
