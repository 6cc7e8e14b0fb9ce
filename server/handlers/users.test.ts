import { beforeEach, expect, it } from 'vitest'
import { phone } from '../core/testPhone'
import { db, resetVillage } from '../core/village'
import { people } from '../seed/users'

beforeEach(resetVillage)

async function signedIn() {
  const ask = phone()
  await ask('POST sys/login2', people.farmer)
  return ask
}

it('changes the record of whoever acts, whatever id the form names; what was not chosen stays', async () => {
  const ask = await signedIn()
  await ask('POST sys/user/editBasicInformation', {
    id: people.worker.id, realname: '赵春', sex: 0, birthday: '', userAddress: '', avatar: '',
  })
  expect(await ask('GET sys/user/getUserById')).toMatchObject({
    id: people.farmer.id, realname: '赵春', sex: 0, birthday: '', userAddress: '山东省-菏泽市-牡丹区', avatar: '/people/man-1.svg',
  })
  expect(db().users[1]!.realname).toBe(people.worker.name)
  expect(await ask('POST sys/user/editBasicInformation', { realname: '<b>' })).toMatch('refused')
})

it('takes one invitation code from everybody, and shows none to whoever asks for all', async () => {
  const ask = await signedIn()
  expect(await ask('GET sys/sysInviteCode/list')).toMatchObject({ records: [] })
  expect(await ask('POST sys/user/edit', { inviteCode: 'QLH' })).toMatch('refused')
  await ask('POST sys/user/edit', { inviteCode: 'QLH2026' })
  expect(await ask('POST sys/user/edit', { inviteCode: 'MUDAN88' })).toMatch('refused')
  expect(db().users[0]!.inviteCode).toBe('QLH2026')
})
