import { chime } from '../core/chime'
import { seed } from '../core/database'

export interface StoredFile {
  type: string
  content: Blob
  /** id of the user who uploaded it, or a visitor's network address */
  from?: string
}

declare module '../core/database' {
  interface Database {
    /** stored path → file */
    files: Map<string, StoredFile>
  }
}

/** A short tune stands in for the assistant's spoken greeting. */
const greeting = (name: string, notes: number[]): [string, StoredFile] =>
  [`/opt/upload/mp3/slr/${name}.mp3`, { type: 'audio/wav', content: chime(notes) }]

seed('files', () => new Map([greeting('已登录', [0, 2, 4, 5]), greeting('未登录', [0, 2, 4])]))
