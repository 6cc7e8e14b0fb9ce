import type { Release } from '../../src/domain/release'
import { onExternal } from '../core/on'

/** The service that offers app updates. It names the current version, so there is never an update. */
onExternal('GET releases/*', (): Release => ({ version: '1.5.3', code: 153, introduce: '优化使用体验', package: '' }))
