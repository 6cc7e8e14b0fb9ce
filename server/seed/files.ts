import { chime } from '../core/chime'
import { seed } from '../core/village'

export interface StoredFile {
  type: string
  content: Blob
  /** who has uploaded it: a user's id, or the network address of a visitor */
  from?: string
}

declare module '../core/village' {
  interface Village {
    /** stored path → what was uploaded there */
    files: Map<string, StoredFile>
  }
}

/** The assistant greets with a tune. */
const greeting = (name: string, notes: number[]): [string, StoredFile] =>
  [`/opt/upload/mp3/slr/${name}.mp3`, { type: 'audio/wav', content: chime(notes) }]

seed('files', () => new Map([greeting('已登录', [0, 2, 4, 5]), greeting('未登录', [0, 2, 4])]))
