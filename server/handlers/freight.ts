/*
 * Works out the shipping fee, or answers the text 'false' when postage gives none.
 */
import { on } from '../core/on'
import { postage } from '../rules/freight'

on('GET sys/expressTemplate/getShippingFee', ({ data, db }) =>
  postage(db, { templateId: String(data.templateId), pieces: Number(data.orderQuantity), area: String(data.address ?? '') }) ?? 'false')
