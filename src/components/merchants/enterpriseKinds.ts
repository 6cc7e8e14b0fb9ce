/** Names of the kinds of enterprise on business cards and grades. The first has code 1. */
const kinds = ['农忙发布人', '农机供应商', '农资供应商']
export const kindOf = (code?: number | string) => kinds[Number(code) - 1]
