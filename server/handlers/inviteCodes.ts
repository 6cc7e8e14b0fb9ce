/*
 * Finds invite codes and lets a user enter one.
 */
import { on, paged, refuse } from '../core/on'
import type { Database } from '../core/database'

const findCodes = (db: Database, code?: string) => db.inviteCodes.filter(one => one.inviteCode === code)

on('GET sys/sysInviteCode/list', ({ data, db }) => paged(findCodes(db, data.inviteCode)))

on('POST sys/user/edit', ({ data, user, db }) => {
  // The code saved on the user marks it as entered, so a second one is refused.
  if (user.inviteCode) refuse('您已输入过邀请码')
  const [code] = findCodes(db, data.inviteCode)
  user.inviteCode = (code ?? refuse('输入的邀请码有误，请重新输入')).inviteCode
})
