/** Whether a name has only Chinese characters, letters and the dot between the parts of Uyghur names, at most 15. An empty name is valid, too. */
export const isRightName = (name: string) => /^[\p{Unified_Ideograph}〇a-zA-Z·•]{0,15}$/u.test(name)

/** Whether a name could be mistaken for the app's customer service. "上官方" is allowed, as 上官 is a surname. */
const soundsOfficial = (name: string) => /客服|(^|[^上])官方|^青垄禾/.test(name.replace(/[^\p{Unified_Ideograph}]/gu, ''))

/** Error text for a public name of a user or a shop; empty if the name is allowed. */
export function nameFault(name: string): string {
  // Invisible characters would allow names that look the same as another one
  if (/[^\p{Unified_Ideograph}〇a-zA-Z\d ·•.&()（）-]/u.test(name)) return '名称只能由汉字、字母、数字和括号组成'
  if ([...name].length > 50) return '名称最多50个字'
  return soundsOfficial(name) ? '不能用客服或官方的名称，请换一个' : ''
}

/** Error text for the name of a user, with stricter rules than for a shop. */
export const userNameFault = (name: string) => (isRightName(name) ? nameFault(name) : '姓名只能由汉字和字母组成，最多15个字')
