import { randomBytes } from 'node:crypto'
import type { PosterRequest } from '../../src/domain/sharedItem'
import type { Received } from '../core/data'
import { onPublic, type PublicCall, refuse } from '../core/on'
import { drawPoster } from '../posters/draw'
import { findShared } from '../posters/shared'
import { keepFile, storedFile } from '../rules/files'

onPublic('GET wxshare/WxShareController/querySharedPoster', ({ data, db }) => findShared(db, data.resourceType ?? '', data.infoId ?? '') ?? {})

/** Pages send the stored path URL-encoded. */
function decoded(path: string) {
  try {
    return decodeURIComponent(path)
  } catch {
    return path
  }
}

/** in bytes: of the poster's picture, and of the link in its QR code */
const largestPhoto = 10 * 1024 * 1024
const longestLink = 2000

async function createPoster(call: PublicCall<Received<PosterRequest>>) {
  const { data, db } = call
  const file = await storedFile(db, decoded(String(data.mainImage)))
  const photo = file?.type.startsWith('image/') && file.content.size <= largestPhoto ? file : (await storedFile(db, '/default.svg'))!
  const text = (value: unknown) => String(value ?? '')
  if (Buffer.byteLength(text(data.openUrl)) > longestLink) refuse('链接太长，不能生成二维码')
  const poster = drawPoster({
    photo: `data:${photo.type};base64,${Buffer.from(await photo.content.arrayBuffer()).toString('base64')}`,
    title: text(data.title),
    price: text(data.price),
    originalPrice: text(data.originalPrice),
    openUrl: text(data.openUrl),
  })
  const path = `/poster/${randomBytes(16).toString('hex')}.svg`
  keepFile(call, path, 'image/svg+xml', new Blob([poster]))
  return path
}
onPublic('POST agricultural_material_information/agriculturalMaterialInformation/createPosterImage', createPoster)
onPublic('POST imageUnderstanding/imageUnderstanding/createPosterImage', createPoster)
