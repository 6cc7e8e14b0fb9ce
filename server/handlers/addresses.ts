/*
 * Keeps the delivery addresses of each user: listing, reading, adding, editing and deleting.
 * Adding and editing both pass through readForm, which checks the fields, and then through
 * keepOneDefault, which resets the other addresses. Deleting only marks the record, so reading by
 * id and editing search all addresses, while the list and the default use addressesOf.
 */
import type { ReceivingAddress } from '../../src/domain/address'
import { isMobileNumber } from '../../src/domain/phoneNumber'
import { newId, stamp, type Database } from '../core/database'
import type { Received } from '../core/data'
import { on, paged, refuse } from '../core/on'
import { allAddressesOf, addressesOf } from '../rules/addresses'
import type { StoredAddress } from '../seed/addresses'
import type { User } from '../seed/users'

const addresses = 'receiving_address/receivingAddress'

const isDefault = (one: StoredAddress) => one.defaultAddress === 1

/** The address with the form's fields. Fields that were not sent keep their value. */
function readForm<A extends Partial<StoredAddress>>(address: A, data: Received<Partial<ReceivingAddress>>) {
  // A field that was sent empty is still taken over, so it can't hide behind the old value: an
  // empty area is refused below.
  const texts = (['cargoReceiver', 'contactInformation', 'area', 'detailedAddress'] as const).filter(name => name in data)
  const form = { ...address, ...Object.fromEntries(texts.map(name => [name, String(data[name] ?? '').trim()])) } as A & StoredAddress
  if (!form.cargoReceiver || !form.area) refuse('请填写收货人和所在地区')
  if (!isMobileNumber(form.contactInformation)) refuse('请输入正确的11位手机号')
  // Only the number 1 makes a default. Every other value that was sent, even the text '1', becomes
  // 2.
  if ('defaultAddress' in data) form.defaultAddress = data.defaultAddress === 1 ? 1 : 2
  return form
}

/** A new default address takes the place of the old one. */
function keepOneDefault(db: Database, user: User, newest: StoredAddress) {
  if (isDefault(newest)) for (const one of allAddressesOf(db, user)) if (one.id !== newest.id) one.defaultAddress = 2
}

on(`GET ${addresses}/list`, ({ data, user, db }) =>
  paged(addressesOf(db, user).sort((a, b) => a.defaultAddress - b.defaultAddress), data))

on(`GET ${addresses}/getDefaultAddress`, ({ user, db }) => addressesOf(db, user).find(isDefault))

// Deleted addresses too: an order may refer to one
on(`GET ${addresses}/queryById`, ({ data, user, db }) => allAddressesOf(db, user).find(one => one.id === String(data.id)) ?? refuse('没有找到这个地址'))

/** The user's receivers, each once. */
on(`GET ${addresses}/queryReceivingByUserId`, ({ user, db }) => {
  const nameOf = (one: StoredAddress) => one.cargoReceiver + one.contactInformation
  const all = allAddressesOf(db, user)
  // Keeps an address only if it is the first with its receiver and number. If positions 0 and 2
  // match, findIndex gives 0 for both and position 2 is dropped.
  return all.filter((one, index) => all.findIndex(other => nameOf(other) === nameOf(one)) === index)
})

on(`POST ${addresses}/add`, ({ data, user, db }) => {
  const address = { ...readForm({}, data), id: newId(), createBy: user.id, createTime: stamp() }
  // Has to run before the address is stored, since the list would otherwise never be empty. It
  // overrides a 2 from the form.
  if (!addressesOf(db, user).length) address.defaultAddress = 1
  db.addresses.unshift(address)
  keepOneDefault(db, user, address)
})

on(`POST ${addresses}/edit`, ({ data, user, db }) => {
  const address = allAddressesOf(db, user).find(one => one.id === String(data.id)) ?? refuse('没有找到这个地址')
  if (address.deleted && data.defaultAddress === 1) refuse('这个地址已删除，不能设为默认地址')
  // readForm builds a new object and refuses bad input before anything is assigned, so the stored
  // address stays unchanged then.
  Object.assign(address, readForm(address, data))
  keepOneDefault(db, user, address)
})

on(`DELETE ${addresses}/delete`, ({ data, user, db }) => {
  const address = addressesOf(db, user).find(one => one.id === String(data.id))
  // Gives up the default as well, and no other address takes its place. An id that isn't found is
  // passed over without a refusal.
  if (address) Object.assign(address, { deleted: true, defaultAddress: 2 })
})
