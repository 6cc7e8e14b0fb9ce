import { onClosing } from '../core/closing'
import type { Village } from '../core/village'

/** Deletes a comment and the replies to it. */
export function removeNewsComment(db: Village, id: string) {
  db.newsComments = db.newsComments.filter(one => one.id !== id && one.parentId !== id)
}

onClosing(({ user, db }) => {
  for (const one of db.newsComments.filter(comment => comment.createBy === user.id)) removeNewsComment(db, one.id)
})
