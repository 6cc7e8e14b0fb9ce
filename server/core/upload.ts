import { fileTooLarge, largestFile } from '../../src/domain/limits'
import { Refusal, refuse } from './on'

/** in bytes: the file and the small fields beside it */
const maxUploadSize = largestFile + 100 * 1024
const maxFields = 20
/** In bytes: a longer text field is cut off here, and is still long enough to be refused. */
const maxFieldSize = 10_000

/** in bytes, for all running uploads together: their data lies in memory */
const maxMemory = 1024 ** 3
let usedMemory = 0

const incomplete = '文件没有传完整，请重新上传'

/** Joins small chunks to larger ones: a bad network, or an attacker, may send single bytes. */
async function* largerChunks(body: Request['body']) {
  let size = 0
  let waiting: Uint8Array[] = []
  for await (const chunk of (body ?? []) as AsyncIterable<Uint8Array>) {
    size += chunk.length
    waiting.push(chunk)
    if (size < 65_536) continue
    yield Buffer.concat(waiting)
    size = 0
    waiting = []
  }
  yield Buffer.concat(waiting)
}

/** The name of a form field and its text or file, which come after a few header lines. */
async function readField(field: Blob): Promise<[string, string | File]> {
  const start = Buffer.from(await field.slice(0, 2000).arrayBuffer())
  const end = start.indexOf('\r\n\r\n')
  const head = start.toString('utf8', 0, end)
  const [, name = refuse(incomplete)] = / name="([^"]*)"/.exec(head) ?? []
  const [, fileName] = / filename="([^"]*)"/.exec(head) ?? []
  const content = field.slice(end + 4)
  return [name, fileName === undefined ? await content.slice(0, maxFieldSize).text() : new File([content], fileName)]
}

/** Reads a form with a file in pieces: handling a large video as a whole would block all other requests. */
export async function readUpload({ headers, body }: Request): Promise<Record<string, string | File>> {
  if (Number(headers.get('content-length')) > maxUploadSize) throw new Refusal(fileTooLarge, 413)
  const [, boundary = refuse(incomplete)] = /boundary="?([^";]+)/.exec(headers.get('content-type') ?? '') ?? []
  const mark = Buffer.from(`\r\n--${boundary}`)
  /** The body, split at its boundaries; each part in chunks. The first and the last part are no fields. */
  const parts: Blob[][] = [[]]
  let rest = Buffer.from('\r\n')
  let size = 0
  try {
    for await (const piece of largerChunks(body)) {
      size += piece.length
      usedMemory += piece.length
      if (size > maxUploadSize) throw new Refusal(fileTooLarge, 413)
      if (usedMemory > maxMemory) refuse('现在上传的人太多，请稍后再试')
      rest = Buffer.concat([rest, piece])
      for (let end = rest.indexOf(mark); end >= 0; end = rest.indexOf(mark)) {
        parts.at(-1)!.push(new Blob([rest.subarray(0, end)]))
        rest = rest.subarray(end + mark.length)
        if (parts.push([]) > maxFields) refuse('提交的内容太多')
      }
      // The last bytes may be the start of a boundary
      const sure = Math.max(0, rest.length - mark.length)
      parts.at(-1)!.push(new Blob([rest.subarray(0, sure)]))
      rest = rest.subarray(sure)
    }
  } finally {
    usedMemory -= size
  }
  if (!rest.toString().startsWith('--')) refuse(incomplete)
  return Object.fromEntries(await Promise.all(parts.slice(1, -1).map(pieces => readField(new Blob(pieces)))))
}
