// Pictures of identity cards and other documents. The server can't read pictures, so their content is made up.
import { refuse } from '../core/on'
import { db } from '../core/database'
import { type IdCard, idCardOf } from '../seed/papers'
import type { User } from '../seed/users'

/** The identity card on two pictures. New pictures from a verified user count as somebody else's card, because the user's own card is already on file. */
export function idCardOn(user: User, front: string, back: string): IdCard {
  const proved = db().identities.find(one => one.userId === user.id)
  const isOwn = !proved || front.startsWith('/documents/') || back.startsWith('/documents/') || front === proved.cardFront || back === proved.cardOpposite
  return isOwn ? idCardOf(user) : idCardOf({ ...user, id: front, realname: '', sex: 0, birthday: '' })
}

export const isPicture = (path: string) => db().files.has(path) || path.startsWith('/documents/')

/** Refuses pictures that were never uploaded. */
export function checkPictures(...paths: unknown[]) {
  if (!paths.every(path => isPicture(String(path)))) refuse('没有找到图片，请重新上传')
}
