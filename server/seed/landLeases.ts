import { type LandLease, LeaseState } from '../../src/domain/landLease'
import { readLease } from '../reading/lease'
import { deletedWithAccount } from '../core/closing'
import { daysAgo, seed } from '../core/database'
import { pointAround } from './areas'
import { villages } from './places'
import { people } from './users'

declare module '../core/database' {
  interface Database {
    /** the newest first */
    landLeases: LandLease[]
  }
}

/** Offers with every kind of land and every kind of transfer. */
const offers = [
  '出租36亩水浇地，租期5年，每年每亩价格1000元。机井就在地头，滴灌带已经铺好，种小麦玉米都合适。',
  '旱地20亩转让，还剩8年，每亩每年600元。地块方正，大型机械能直接下地。',
  '有12亩水田想转包3年，每亩900元一年。渠水自流，稻麦两熟，排水沟去年刚清过。',
  '大棚6亩找人合作，棚体是新的，我出地出棚，您出技术，收成对半分，先定2年。',
  '水浇地50亩入股，期限10年，年底按股分红。已经连片平整，路能走收割机。',
  '旱地8亩互换，想换成离村近一点的地，大小差不多就行，先换3年。',
  '村集体水田80亩招拍挂，期限10年，每亩每年起价850元。报名找村委会，资料齐全。',
  '果园15亩出租，苹果树正在盛果期，租期6年，每亩每年1500元，带看护房一间。',
  '水浇地18亩转让，还有12年到期，每亩每年950元。儿子接我们进城，诚心转。',
  '转包旱地30亩，4年，每亩每年550元。往年种花生和红薯，沙土地，好起收。',
  '水田25亩找种粮大户合作，3年起，我们出地和灌溉，利润四六分。',
  '菜地5亩入股，5年，离集贸市场两里路，水电都通，想跟着合作社一起干。',
  '水浇地10亩互换，我家地在沟北，想换到沟南连成一片，期限5年。',
  '村集体旱地60亩招拍挂，期限8年，每亩每年起价500元，适合种牡丹和药材。',
  '水田16亩出租，一年一签，每亩800元，先付钱后种地。',
  '大棚3亩转让，还剩5年，每亩每年2200元。冬暖棚，卷帘机、水肥一体机都留下。',
  '水浇地22亩转包，3年，每亩每年900元。麦子收了就能接手，不耽误种玉米。',
  '旱地40亩找人合作种大蒜，先干1年，种子我出，人工各出一半。',
  '水田30亩入股，8年，保底分红，每年秋后结账。',
  '果园9亩互换，桃树正当年，想换成能浇水的粮田，先换4年。',
  '村集体水浇地100亩招拍挂，期限5年，每亩每年起价1050元，两口机井，变压器齐全。',
  '旱地14亩出租，租给别人种了几年，收回来养了一季。再租5年，每亩每年650元。',
  '水田10亩转让，还剩6年，每亩每年880元。挨着生产路，插秧机开得进去。',
  '菜地4亩转包，2年，每亩每年1300元。有水井，种过黄瓜豆角，土很肥。',
  '水浇地28亩找技术好的合作种辣椒，2年，地和水我包，卖了钱平分。',
  '旱地45亩入股，10年，想连片种油用牡丹，年底分红。',
  '水田7亩互换，兄弟两家的地插花了，想换到一起，期限10年。',
  '村集体大棚12亩招拍挂，期限3年，每亩每年起价1800元，适合返乡创业的年轻人。',
]

/** The farmer's own offers. The last one is cancelled. */
const own = [
  '出租东地12亩水浇地，租期3年，每年每亩价格1100元，井水方便，上一季种的小麦。',
  '南地有5亩旱地想转包，2年，每亩每年600元，适合种花生。',
  '北地8亩旱地出租，租期1年，每亩每年500元。',
]

seed('landLeases', ({ users }) => {
  const owners = users.filter(one => one.verified && ![people.farmer.id, people.operator.id, people.service.id].includes(one.id))
  return [...offers, ...own].map((words, index): LandLease => {
    const isOwn = index >= offers.length
    const place = villages[isOwn ? 0 : index % villages.length]!
    const [longitude, latitude] = pointAround(place.point, index + 1, 0.004)
    return {
      id: `194000000000000${String(9999 - index)}`,
      mapLongitude: longitude,
      mapLatitude: latitude,
      landLeaseContent: words,
      chineseAddress: place.address,
      // Area, price and so on are read from the text, as for the offers that users write
      ...readLease(words),
      isRelease: index === offers.length + own.length - 1 ? LeaseState.cancelled : LeaseState.published,
      createBy: isOwn ? people.farmer.id : owners[index % owners.length]!.id,
      createTime: daysAgo(index, 2 + index % 9),
    }
  })
})

deletedWithAccount('landLeases')
