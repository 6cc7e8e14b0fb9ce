import { beforeEach, expect, it } from 'vitest'
import { Sex } from '../../src/domain/user'
import { phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'

beforeEach(resetDatabase)

it('the form changes only the logged-in user, and fields that were not sent keep their value', async () => {
  const ask = phoneOf('farmer')
  await ask('POST sys/user/editBasicInformation', {
    id: people.worker.id, realname: '赵春生', sex: 0, birthday: '', userAddress: '', avatar: '',
  })
  expect(await ask('GET sys/user/getUserById')).toMatchObject({
    realname: '赵春生', sex: 0, birthday: '', userAddress: '山东省-菏泽市-牡丹区', avatar: '/people/man-1.svg',
  })
  expect(db().users[1]).toMatchObject({ realname: people.worker.name, sex: Sex.woman })
})

it('an invalid name is refused, and after the identity check the name can\'t be changed', async () => {
  const rename = (who: 'farmer' | 'newcomer', realname: string) =>
    phoneOf(who)('POST sys/user/editBasicInformation', { realname })
  expect(await rename('newcomer', '<b>')).toMatch('姓名只能')
  expect(await rename('newcomer', '郑雨')).toBeNull()
  expect(await rename('farmer', '赵春')).toMatch('以身份证为准')
  expect(await rename('farmer', people.farmer.name)).toBeNull()
})

it('each user can enter one invitation code, and the codes can\'t be listed', async () => {
  const ask = phoneOf('farmer')
  expect(await ask('GET sys/sysInviteCode/list')).toMatchObject({ records: [] })
  expect(await ask('POST sys/user/edit', { inviteCode: 'QLH' })).toMatch('refused')
  await ask('POST sys/user/edit', { inviteCode: 'QLH2026' })
  expect(await ask('POST sys/user/edit', { inviteCode: 'MUDAN88' })).toMatch('refused')
  expect(db().users[0]!.inviteCode).toBe('QLH2026')
})
