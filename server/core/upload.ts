import { Busboy } from '@fastify/busboy'
import { pipeline } from 'node:stream/promises'
import { fileTooLarge, largestFile } from '../../src/domain/limits'
import { Refusal, refuse } from './on'

/** in bytes: the file and the small fields beside it */
const maxUploadSize = largestFile + 100 * 1024
/** A longer text field is cut off here, and is still long enough to be refused. */
const limits = { parts: 20, fieldSize: 10_000 }

/** in bytes, for all running uploads together: their data lies in memory */
const maxMemory = 1024 ** 3
let usedMemory = 0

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

/** Reads a form with a file in pieces: handling a large video as a whole would block all other requests. */
export async function readUpload({ headers, body }: Request): Promise<Record<string, string | File>> {
  if (Number(headers.get('content-length')) > maxUploadSize) throw new Refusal(fileTooLarge, 413)
  const form = new Map<string, string | File>()
  let size = 0
  async function* withinLimits() {
    for await (const piece of largerChunks(body)) {
      size += piece.length
      usedMemory += piece.length
      if (size > maxUploadSize) throw new Refusal(fileTooLarge, 413)
      if (usedMemory > maxMemory) refuse('现在上传的人太多，请稍后再试')
      yield piece
    }
  }
  try {
    const parser = new Busboy({ headers: { 'content-type': headers.get('content-type') ?? '' }, limits })
    parser.on('field', (name, text) => form.set(name, text))
    parser.on('file', (name, file, fileName) => {
      const pieces: Buffer<ArrayBuffer>[] = []
      file.on('data', piece => pieces.push(piece))
      file.on('end', () => form.set(name, new File(pieces, fileName)))
      // The whole form fails, too
      file.on('error', () => {})
    })
    parser.on('partsLimit', () => parser.destroy(new Refusal('提交的内容太多')))
    await pipeline(withinLimits, parser)
  } catch (error) {
    if (error instanceof Refusal) throw error
    refuse('文件没有传完整，请重新上传')
  } finally {
    usedMemory -= size
  }
  return Object.fromEntries(form)
}
