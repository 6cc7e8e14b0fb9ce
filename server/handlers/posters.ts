import { randomBytes } from 'node:crypto'
import { onOpen, type OpenCall } from '../core/on'
import { drawPoster } from '../posters/draw'
import { findShared } from '../posters/shared'
import { keepFile, storedFile } from '../rules/files'

onOpen('GET wxshare/WxShareController/querySharedPoster', ({ data, db }) => findShared(db, data.resourceType, data.infoId) ?? {})

/** Pages hand over a stored path as it stands in an address. */
function decoded(path: string) {
  try {
    return decodeURIComponent(path)
  } catch {
    return path
  }
}

async function createPoster(call: OpenCall) {
  const { data, db } = call
  const file = await storedFile(db, decoded(String(data.mainImage)))
  const photo = file?.type.startsWith('image/') ? file : (await storedFile(db, '/default.svg'))!
  const text = (value: unknown) => String(value ?? '')
  const poster = drawPoster({
    photo: `data:${photo.type};base64,${Buffer.from(photo.bytes).toString('base64')}`,
    title: text(data.title),
    price: text(data.price),
    originalPrice: text(data.originalPrice),
    openUrl: text(data.openUrl),
  })
  const path = `/poster/${randomBytes(16).toString('hex')}.svg`
  keepFile(call, path, 'image/svg+xml', new TextEncoder().encode(poster))
  return path
}
onOpen('POST agricultural_material_information/agriculturalMaterialInformation/createPosterImage', createPoster)
onOpen('POST imageUnderstanding/imageUnderstanding/createPosterImage', createPoster)
