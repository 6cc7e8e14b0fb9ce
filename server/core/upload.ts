import { fileTooLarge, largestFile } from '../../src/domain/limits'
import { Refusal, refuse } from './on'

/** in bytes, with the small fields beside the file */
const longestUpload = largestFile + 100 * 1024
const mostFields = 20
/** Of a longer text so much is read that it is still refused, in bytes. */
const longestField = 10_000

/** What has arrived of all uploads under way lies in memory, in bytes. */
const room = 1024 ** 3
let held = 0

const incomplete = '文件没有传完整，请重新上传'

/** What comes in, in pieces of some size: a bad network, or somebody's malice, brings it byte by byte. */
async function* piecesOf(body: Request['body']) {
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

/** A field's name, and its text or file. They follow a few lines about them. */
async function readField(field: Blob): Promise<[string, string | File]> {
  const start = Buffer.from(await field.slice(0, 2000).arrayBuffer())
  const end = start.indexOf('\r\n\r\n')
  const head = start.toString('utf8', 0, end)
  const [, name = refuse(incomplete)] = / name="([^"]*)"/.exec(head) ?? []
  const [, fileName] = / filename="([^"]*)"/.exec(head) ?? []
  const content = field.slice(end + 4)
  return [name, fileName === undefined ? await content.slice(0, longestField).text() : new File([content], fileName)]
}

/** Reads a form that brings a file. Films are large: nothing here touches one as a whole, which would hold up everybody else. */
export async function readUpload({ headers, body }: Request): Promise<Record<string, string | File>> {
  if (Number(headers.get('content-length')) > longestUpload) throw new Refusal(fileTooLarge, 413)
  const [, boundary = refuse(incomplete)] = /boundary="?([^";]+)/.exec(headers.get('content-type') ?? '') ?? []
  const mark = Buffer.from(`\r\n--${boundary}`)
  /** What stands before the first mark, between two, and after the last. */
  const parts: Blob[][] = [[]]
  let rest = Buffer.from('\r\n')
  let size = 0
  try {
    for await (const piece of piecesOf(body)) {
      size += piece.length
      held += piece.length
      if (size > longestUpload) throw new Refusal(fileTooLarge, 413)
      if (held > room) refuse('现在上传的人太多，请稍后再试')
      rest = Buffer.concat([rest, piece])
      for (let end = rest.indexOf(mark); end >= 0; end = rest.indexOf(mark)) {
        parts.at(-1)!.push(new Blob([rest.subarray(0, end)]))
        rest = rest.subarray(end + mark.length)
        if (parts.push([]) > mostFields) refuse('提交的内容太多')
      }
      // The last bytes may be the beginning of a mark
      const sure = Math.max(0, rest.length - mark.length)
      parts.at(-1)!.push(new Blob([rest.subarray(0, sure)]))
      rest = rest.subarray(sure)
    }
  } finally {
    held -= size
  }
  if (!rest.toString().startsWith('--')) refuse(incomplete)
  return Object.fromEntries(await Promise.all(parts.slice(1, -1).map(pieces => readField(new Blob(pieces)))))
}
