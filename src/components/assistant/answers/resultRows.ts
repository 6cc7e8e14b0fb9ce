/*
 * Turns the differently named fields of found records into rows of one common shape, each with the
 * page and query that a tap opens. `toRow` is keyed by the command type, and its keys are the same
 * as `typesWithResults` in commands.ts, which decides whether rows are shown; a type added there
 * needs an entry here.
 */
import type { FoundRecord } from '@/domain/assistant'
import { ItemKind } from '@/domain/details'
import type { Amount } from '@/domain/money'
import type { Handover, PageAddress } from '@/kit'
import { storedUrls } from '@/utils/stored'

interface Row {
  picture?: string
  title?: string
  place?: string
  price?: Amount
  unit?: string
  phone?: string
  /** page that a tap opens, and its query */
  address: PageAddress
  query: Handover
}

const itemPage = '/pages/agricultural-machinery-details/agricultural-machinery-details'
const noPicture = '/opt/upFiles/20240229164229_04.png'
/**
 * `||` makes an empty path fall back to the default picture too, not only a missing one.
 */
const pictureOf = (paths?: string) => storedUrls(paths || noPicture)[0]

/** Makes a row of a search result, by the command's type. */
export const toRow: Record<string, (found: FoundRecord) => Row> = {
  农资: one => ({
    picture: pictureOf(one.agriculturalMaterialsPhoto), title: one.agriculturalMaterialName, price: one.agriculturalMaterialPrice,
    address: itemPage, query: { type: ItemKind.supply, id: one.materialId },
  }),
  农机: one => ({
    picture: pictureOf(one.hostPicture), title: one.machineryName, price: one.rentalUnitPrice, unit: '亩',
    address: itemPage, query: { type: ItemKind.machine, id: one.machineryId },
  }),
  // Commas between industries become slashes: 张三 with `a,b` gives `张三 a/b`.
  农人: one => ({
    title: `${one.realName ?? ''} ${(one.industryName ?? '').replaceAll(',', '/')}`, price: one.receiveOrderPrice, unit: '天', phone: one.phone,
    address: '/pages/findSomeone/findSomeone', query: { createBy: one.createBy, lookFarmPeopleId: one.lookFarmPeopleId },
  }),
  农活: one => ({
    title: one.workTitle, place: one.chineseAddress ?? '', price: one.workQuotation, unit: '天', address: '/pages/farming/farming', query: { id: one.farmWorkId },
  }),
  农业资讯: one => ({ picture: storedUrls(one.promotionalImage)[0], title: one.informationalTitle, address: '/pages/textual/textual', query: { id: one.id } }),
  // A video takes precedence over images. Its picture is looked up under the video's own path plus
  // a suffix, so `x.mp4` gives `x.mp4_picture.jpg`.
  农友圈: one => ({
    picture: one.videos ? storedUrls(`${one.videos}_picture.jpg`)[0] : pictureOf(one.images), title: one.content,
    address: '/pages/nongyouCircle/nongyouCircleDetails', query: { id: one.id },
  }),
}
