/** Where and to whom supplies are sent. */
export interface ReceivingAddress {
  id: string
  /** user id of its owner */
  createBy: string
  cargoReceiver: string
  contactInformation: string
  /** names of province, city and district joined by "-"; pasted addresses may lack the "-" */
  area: string
  detailedAddress: string
  /** 1: default address, 2: not */
  defaultAddress: number
}

export function isReceiverName(name: string) {
  const { length } = name.trim()
  return length >= 2 && length <= 20
}

/** "山东省-菏泽市-牡丹区" → "山东省菏泽市牡丹区" */
export const regionText = (region?: string | null) => (region ?? '').replaceAll('-', '')
