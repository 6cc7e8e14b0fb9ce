import { delWork } from '@/api/farmWork'
import { showModal, showToast } from '@/kit'

/** Deletes a farm work after the user has confirmed. Returns false if the user cancels. */
export async function removeWork(id: string, about?: string): Promise<boolean> {
  if (!await showModal({ message: '删除后不可恢复，您确定删除此农活吗?', about })) return false
  showToast(await delWork({ id }), { duration: 1000 })
  return true
}
