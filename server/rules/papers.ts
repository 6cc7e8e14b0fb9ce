import { refuse } from '../core/on'
import { db } from '../core/village'
import { type IdCard, idCardOf } from '../seed/papers'
import type { User } from '../seed/users'

/** Whose card is on two pictures. Once a person has proved who they are, two new ones show somebody else's: they had no need to take their own again. */
export function idCardOn(user: User, front: string, back: string): IdCard {
  const proved = db().identities.find(one => one.userId === user.id)
  const isOwn = !proved || front.startsWith('/documents/') || back.startsWith('/documents/') || front === proved.cardFront || back === proved.cardOpposite
  return isOwn ? idCardOf(user) : idCardOf({ ...user, id: front, realname: '', sex: 0, birthday: '' })
}

/** Only a picture that is there can be read. */
export const isPicture = (path: string) => db().files.has(path) || path.startsWith('/documents/')

/** Refuses what never arrived. */
export function checkPictures(...paths: unknown[]) {
  if (!paths.every(path => isPicture(String(path)))) refuse('没有找到图片，请重新上传')
}
