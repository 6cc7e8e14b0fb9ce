import { changedOnClosing } from '../core/closing'
import { seed } from '../core/database'

interface Share {
  infoNo: string
  resourceType: string
  wxShareType: string
  /** empty for a visitor */
  createBy: string
  createTime: string
}

declare module '../core/database' {
  interface Database {
    shares: Share[]
  }
}

seed('shares', () => [])
changedOnClosing('shares', { createBy: '' })
