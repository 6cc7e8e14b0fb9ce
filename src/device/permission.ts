import { onScopeDispose } from 'vue'
import { outsideTheApp } from '@/kit'
import { nextOutcome, record, simulate, type Outcomes } from './phone'
import { isSimulated } from './platform'

export type Permission = 'location' | 'microphone' | 'camera' | 'album' | 'call' | 'overlay'
type Answer = Outcomes['permission']

const wanted: Record<Permission, string> = {
  location: '获取位置信息',
  microphone: '使用麦克风',
  camera: '拍摄照片和视频',
  album: '读取相册',
  call: '拨打电话',
  overlay: '显示在其他应用上层',
}

type Prompt = { permission: Permission; open: boolean }
const listeners = new Set<(prompt: Prompt) => void>()
const open = new Set<Permission>()

/** Calls the listener when the phone starts and stops asking the user for a permission. */
export function onPermissionPrompt(listener: (prompt: Prompt) => void) {
  listeners.add(listener)
  // A page may already ask while its components are still being created
  for (const permission of open) listener({ permission, open: true })
  onScopeDispose(() => listeners.delete(listener))
}

/** Runs code that makes the phone ask the user for a permission, and informs the listeners above. */
export async function whilePrompted<T>(permission: Permission, ask: () => Promise<T>): Promise<T> {
  open.add(permission)
  for (const listener of listeners) listener({ permission, open: true })
  try {
    return await outsideTheApp(ask)
  } finally {
    open.delete(permission)
    for (const listener of listeners) listener({ permission, open: false })
  }
}

// The permissions belong to the phone, so they have a storage key of their own, which a logout doesn't delete
const storageKey = 'phone.permissions'
const remembered = (): Partial<Record<Permission, Answer>> => JSON.parse(sessionStorage.getItem(storageKey) ?? '{}')

/** Asks the user for a permission, unless they have already answered. */
export async function requestPermission(permission: Permission): Promise<Answer> {
  const set = nextOutcome('permission')
  if (set) {
    record('permission', permission)
    return whilePrompted(permission, async () => set)
  }
  // Browsers ask by themselves when the feature is used
  if (!isSimulated) return 'granted'
  const settled = remembered()[permission]
  if (settled) return settled
  const answer = await whilePrompted(permission, () => simulate('permission', [permission], `允许“青垄禾”${wanted[permission]}吗？`, {
    允许: 'granted',
    拒绝且不再询问: 'forever',
    拒绝: 'denied',
  }))
  if (answer !== 'denied') sessionStorage.setItem(storageKey, JSON.stringify({ ...remembered(), [permission]: answer }))
  return answer
}
