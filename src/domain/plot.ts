import type { Amount } from './money'

/** Query of the form for a plot. */
export interface PlotQuery {
  sysOrgCode?: string
  /** 1: edit the plot that the other fields describe */
  type?: string
  id?: string
  chineseAddress?: string
  parcelName?: string
  plotSize?: string
  cropType?: string
  cropType_dictText?: string
}

/** A field of a user, for which the user can hire machines. */
export interface Plot {
  id: string
  parcelName: string
  chineseAddress: string
  /** empty until the position is set */
  plotLongitude: number | ''
  plotLatitude: number | ''
  /** mu */
  plotSize: Amount
  /** a code of `plotCrops` */
  cropType: string
  cropType_dictText?: string
  /** outline: JSON text with up to four [longitude, latitude], or null */
  polygon: string | null
  createBy: string
  sysOrgCode: string
  createTime?: string
}

/** Request that adds or edits a plot. The server sets the times. */
export interface PlotForm extends Omit<Plot, 'id' | 'cropType_dictText' | 'createTime'>, Record<'createTime' | 'updateBy' | 'updateTime', ''> {
  /** missing or empty for a new plot */
  id?: string
}

/** The crops that a plot can have, in the order of the form. */
export const plotCrops = [
  { value: '1', text: '小麦' },
  { value: '2', text: '玉米' },
  { value: '3', text: '水稻' },
  { value: '7', text: '蔬菜' },
  { value: '4', text: '大豆' },
  { value: '5', text: '辣椒' },
  { value: '6', text: '山药' },
  { value: '8', text: '马铃薯' },
]

export const plotCrop = (code?: string | number) => plotCrops.find(one => one.value === String(code))?.text ?? ''
