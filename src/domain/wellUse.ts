import type { Amount } from './money'

/** The person responsible for a well, who runs its pump for other villagers. */
export interface WellKeeper {
  responsibleId: string
  /** empty until the first use; afterwards a key that the app sends in place of the password */
  password?: string
  /** yuan per kWh */
  electricityPrices?: Amount
  /** 0 or missing: the pump is off */
  isUse?: number
}

/** Starts or stops the pump for a villager. */
export interface KeeperCommand {
  responsibleId: string
  password: string
  electricityPrices: Amount
  cmdCode: 'OPEN_PUMP' | 'CLOSE_PUMP'
  /** the well number */
  snCode: string
  /** name of the villager */
  userName: string
}

/** Total consumption of a villager at a well. */
export interface WellUser {
  userName: string
  /** `electricity` in kWh, `water` in m³ */
  electricity: number
  water: number
  /** yuan per kWh */
  electricityPrices: Amount
  /** duration as text */
  durationString: string
  /** yuan */
  totalPrice: Amount
}

export enum FeeState {
  paid = 1,
  due = 2,
}

/** One run of the pump for a villager. */
export interface WellUse extends WellUser {
  id: string
  openTime: string
  closureTime: string
  payFees: FeeState
  payFeesTime?: string
}
