/** Chinese characters and letters; an empty name is none, but no wrong one. */
export const isRightName = (name: string) => /^[\u4e00-\u9fa5a-zA-Z]{0,15}$/.test(name)

/** The app's customer service, or whoever could be taken for it. Somebody may be called 上官方. */
const soundsOfficial = (name: string) => /客服|(^|[^上])官方|^青垄禾/.test(name.replace(/[^\p{Unified_Ideograph}]/gu, ''))

/** What is wrong with a name that others read, of a person or a shop, in words for whoever chose it; empty when it can stand. */
export function nameFault(name: string): string {
  // Signs that nobody sees would make two names look alike
  if (/[^\p{Unified_Ideograph}a-zA-Z\d ·•.&()（）-]/u.test(name)) return '名称只能由汉字、字母、数字和括号组成'
  if (name.length > 50) return '名称最多50个字'
  return soundsOfficial(name) ? '不能用客服或官方的名称，请换一个' : ''
}

/** The same of what people call themselves, which is shorter and plainer. */
export const userNameFault = (name: string) => (isRightName(name) ? nameFault(name) : '姓名只能由汉字和字母组成，最多15个字')
