/** Somebody answers for a well and runs its pump for the village. */
export interface WellKeeper {
  responsibleId: string
  /** empty until the first use; then what the switch takes from this person in its place */
  password?: string
  /** yuan per kWh */
  electricityPrices?: number | string
  /** 0, empty or missing: the pump is off */
  isUse?: number | string
}

/** What the responsible person tells the pump. */
export interface KeeperCommand {
  responsibleId: string
  password: string
  electricityPrices: number | string
  cmdCode: 'OPEN_PUMP' | 'CLOSE_PUMP'
  /** the well number */
  snCode: string
  /** who irrigates */
  userName: string
}

/** What one villager has used at a well, over all their runs. */
export interface WellUser {
  userName: string
  /** kWh and m³ */
  electricity: number
  water: number
  /** yuan per kWh */
  electricityPrices: number
  /** ready to show */
  durationString: string
  /** yuan */
  totalPrice: number
}

export enum FeeState {
  paid = 1,
  due = 2,
}

/** One of those runs. */
export interface WellUse extends WellUser {
  id: string
  openTime: string
  closureTime: string
  payFees: FeeState
  payFeesTime?: string
}
