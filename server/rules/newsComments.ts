import { onClosing } from '../core/closing'
import type { Database } from '../core/database'

/** Deletes a comment and the replies to it. */
export function removeNewsComment(db: Database, id: string) {
  db.newsComments = db.newsComments.filter(one => one.id !== id && one.parentId !== id)
}

onClosing(({ user, db }) => {
  for (const one of db.newsComments.filter(comment => comment.createBy === user.id)) removeNewsComment(db, one.id)
})
