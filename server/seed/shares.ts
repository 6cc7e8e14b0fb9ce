import { changedOnClosing } from '../core/closing'
import { seed } from '../core/village'

interface Share {
  infoNo: string
  resourceType: string
  wxShareType: string
  /** empty for a visitor */
  createBy: string
  createTime: string
}

declare module '../core/village' {
  interface Village {
    shares: Share[]
  }
}

seed('shares', () => [])
changedOnClosing('shares', { createBy: '' })
