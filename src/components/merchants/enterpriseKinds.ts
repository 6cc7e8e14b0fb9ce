/** What an enterprise is called by its business card and by its grades, by its kind from 1 on. */
const kinds = ['农忙发布人', '农机供应商', '农资供应商']
export const kindOf = (code?: number | string) => kinds[Number(code) - 1]
