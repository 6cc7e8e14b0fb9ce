import { ItemKind } from '@/domain/details'
import { workUnit } from '@/domain/farmWork'
import { storedUrls } from '@/utils/stored'

type Found = Record<string, any>

interface Row {
  picture?: string
  title?: string
  place?: string
  price?: string
  unit?: string
  phone?: string
  address: string
  handover: Record<string, string | number | undefined>
}

const item = '/pages/agricultural-machinery-details/agricultural-machinery-details'
const noPicture = '/opt/upFiles/20240229164229_04.png'
/** The first of a record's pictures, or what stands in for it. */
const picture = (paths?: string) => storedUrls(paths || noPicture)[0]

/** What a row shows of a found record, and which page it opens. */
export const toRow: Record<string, (found: Found) => Row> = {
  农资: one => ({
    picture: picture(one.agriculturalMaterialsPhoto), title: one.agriculturalMaterialName, price: one.agriculturalMaterialPrice,
    address: item, handover: { type: ItemKind.supply, id: one.materialId },
  }),
  农机: one => ({
    picture: picture(one.hostPicture), title: one.machineryName, price: one.rentalUnitPrice, unit: '亩',
    address: item, handover: { type: ItemKind.machine, id: one.machineryId },
  }),
  农人: one => ({
    title: `${one.realName ?? ''} ${(one.industryName ?? '').replaceAll(',', '/')}`, price: one.receiveOrderPrice, unit: '天', phone: one.phone,
    address: '/pages/findSomeone/findSomeone', handover: { createBy: one.createBy, lookFarmPeopleId: one.lookFarmPeopleId },
  }),
  农活: one => ({
    title: one.workTitle, place: one.chineseAddress ?? '', price: one.workQuotation, unit: workUnit(one.workloadUnit), address: '/pages/farming/farming', handover: { id: one.farmWorkId },
  }),
  农业资讯: one => ({ picture: storedUrls(one.promotionalImage)[0], title: one.informationalTitle, address: '/pages/textual/textual', handover: { id: one.id } }),
  农友圈: one => ({
    picture: one.videos ? storedUrls(`${one.videos}_picture.jpg`)[0] : picture(one.images), title: one.content,
    address: '/pages/nongyouCircle/nongyouCircleDetails', handover: { id: one.id },
  }),
}
