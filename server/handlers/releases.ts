import type { Release } from '../../src/domain/release'
import { onOutside } from '../core/on'

/** The service that publishes versions of the app: the one in the person's hand is the newest. */
onOutside('GET releases/*', (): Release => ({ version: '1.5.3', code: 153, introduce: '优化使用体验', package: '' }))
