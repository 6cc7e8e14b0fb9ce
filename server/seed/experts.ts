/*
 * Seeds the experts with their ratings, and an empty list of consultations. An expert is a seeded
 * user with a profile: the rows hold the texts, while id, picture and phone come from the user of
 * the same name. Scores, pictures and ratings vary with the position in the list, so reordering
 * the rows changes them.
 */
import type { Expert } from '../../src/domain/expert'
import { deletedWithAccount } from '../core/closing'
import { daysAgo, seed } from '../core/database'
import { stableRandom } from './places'
import { people } from './users'

interface Consultation {
  id: string
  expertId: string
  problem: string
  createBy: string
  createTime: string
}

declare module '../core/database' {
  interface Database {
    experts: Expert[]
    /** users' questions to experts, newest first */
    consultations: Consultation[]
  }
}

/**
 * The first row takes its name from the seeded people; the other names must match the real name of
 * a user exactly.
 */
const rows: [name: string, briefIntroduction: string, field: string][] = [
  [people.expert.name, '小麦、玉米病虫害诊断，田间杂草防除', '在县里做了二十六年植保，跑遍了牡丹区的每个乡镇。麦田病虫草害、玉米后期管理都可以问，最好带一张照片。'],
  ['高振田', '大蒜、洋葱的播种和储藏', '种蒜三十年，当过乡里的技术员。蒜种怎么选、什么时候下地、冷库怎么存，都有一套实在的办法。'],
  ['林巧云', '大棚番茄、黄瓜的育苗和水肥', '管着十二个棚，从育苗到拉秧都是自己动手。棚里温度、湿度、追肥的事尽管问。'],
  ['罗铁柱', '拖拉机、收割机的保养和故障判断', '农机修理工二十年。先听声音再拆机器，很多毛病不用花钱换件。'],
  ['梁月娥', '草莓、西瓜的授粉和采收', '种草莓十五年，带出了三十多户。'],
  ['宋留根', '牡丹育苗、嫁接和起苗', '祖上三代种牡丹，嫁接成活率九成以上。'],
  ['唐素芹', '无人机飞防作业和用药配比', '飞防机手，一年作业两万亩。'],
  ['许保田', '大豆、花生的品种选择', '良种场退休，做了一辈子品种比较试验。'],
  ['董开山', '苹果、桃树的修剪和冻害补救', '果树合作社的技术员，每年冬天讲十几场修剪课。'],
  ['袁守业', '盐碱地改良、秸秆还田', '种了五十年地，最懂咱这里的土。'],
  ['朱建国', '鱼塘水质、草鱼养殖', '养鱼二十年。'],
  ['马玉珍', '土地流转合同、惠农补贴政策', '村里的调解员，合同里的坑见得多。'],
]

const said = ['说得很清楚，照着做，叶子第二周就绿了。', '回得快，让我先别打药，省了一笔钱。', '发了照片，一眼就看出是缺钾。', '很有耐心，一步一步教。', '到地里来看过，办法管用。']

// The fourth expert, index 3, scores 7 and gets the last two ratings, from 5 and 14 days ago. The
// fifth and tenth have no picture.
seed('experts', ({ users }) => rows.map(([name, briefIntroduction, field], index) => {
  // A name without a user makes this destructuring throw, so seeding fails.
  const { id, avatar, phone } = users.find(one => one.realname === name)!
  return {
    createBy: id,
    name,
    profilePicture: index % 5 === 4 ? '' : avatar,
    type: index > 9 ? 2 : 1,
    type_dictText: index > 9 ? '其它专家' : '农业专家',
    score: 10 - (index % 4),
    popularity: 20 + Math.floor(400 * stableRandom(id, 'asked')),
    briefIntroduction,
    field,
    phone,
    expertCertificationList: said.slice(index % 4).map((evaluate, saidIndex) => ({ evaluationTime: daysAgo(saidIndex * 9 + index + 2), evaluate })),
  }
}))

seed('consultations', () => [])

deletedWithAccount('experts')
deletedWithAccount('consultations')
