import { beforeEach, expect, test } from 'vitest'
import '../core/app'
import { db, resetDatabase } from '../core/database'
import { people } from '../seed/users'
import { answerQuestion, answers } from './answerQuestion'
import { keywordForms } from './vocabulary'

beforeEach(resetDatabase)

const ask = (text: string) => answerQuestion({ text, db: db(), user: db().users.find(one => one.id === people.farmer.id), page: 1 })

/** The type of the answer and the pages that it links to. */
const told = (text: string) => {
  const { itemType, cont, command = [] } = ask(text)
  return [itemType, itemType === 'others' ? cont : '', ...command.map(one => one.page ?? one.commandType)].join(' ')
}

test.each([
  // The user's own things, and offers as against searches
  ['我的水卡还有多少钱', /mybalance/],
  ['我的收割机', /management\/management/],
  ['俺有台收割机想租出去', /^others 农机/],
  ['有没有收割机出租', /^machine/],
  ['我要卖苹果', /settleIn/],
  ['谁家卖苹果', /^material/],
  ['俺有10亩地想租出去', /publishLand/],
  ['我要出租20亩旱地', /publishLand/],
  ['我家有地要流转', /publishLand/],
  ['哪有地往外租', /lendDetail/],
  ['附近有地流转吗', /lendDetail/],
  ['我发布的土地', /myLand/],
  // Searches for workers as against searches for work
  ['会开收割机的师傅有没有', /^someone/],
  ['俺会开收割机，哪家要人', /homeDetail/],
  ['附近有没有招人掰棒子的', /^busy/],
  ['收麦子缺人手咋办', /^someone/],
  ['我想发个招工信息', /^others 农活/],
  ['招工信息咋发呀', /^others 农活/],
  ['怎么发一个招工信息', /^others 农活/],
  ['租地信息咋发呀', /publishLand/],
  ['叶子咋发蔫', /knowledge-base/],
  ['拖拉机怎么发动不起来', /^(?!others)/],
  ['怎么发二手农机', /^others 农机/],
  ['怎么发拖拉机', /^others 农机/],
  ['怎么发供求信息', /^others 发布/],
  ['牛怎么发高烧', /knowledge-base/],
  ['我想发个招工信息，玉米快长毛了', /^others/],
  ['我会剪枝，谁家果树要剪', /^busy/],
  ['谁家收玉米要人', /^busy/],
  ['找个会电焊的', /^someone/],
  ['找两个会电焊的，一天200', /newFarmWork/],
  ['招呼几个人来收花生', /newFarmWork/],
  ['俩人，一天150，地头见，好好好好好好🌾好', /newFarmWork/],
  ['来三个人打零工，一天150', /newFarmWork/],
  ['谁家喊人收蒜', /^busy/],
  ['俩人打工，一天150', /^busy/],
  ['找工作，两个人，一天200', /^busy/],
  ['掰玉米，5个人，一天150，要求工作认真', /newFarmWork/],
  // The app posts these by itself
  ['找2个人运种子，每天100', /MyFarm.+newFarmWork/],
  ['找5个人收玉米，一天150，谁来都行', /MyFarm.+newFarmWork/],
  ['我报名的农活', /^orderb/],
  ['工钱怎么还没给我', /^orderb/],
  ['我发布的农活', /MyFarm/],
  ['把那条招工的撤了吧', /MyFarm/],
  // Prices of different things
  ['蒜现在啥价', /agriculturalProducts/],
  ['地租现在啥价', /landRent/],
  ['话费多少钱一袋', /^material/],
  ['打药多少钱一亩', /^machine/],
  ['农要哪里有卖', /^material/],
  ['买拖拉机国家补多少钱', /^news/],
  // Watering, weather and wells
  ['哪个井能浇地', /灌溉|mine\/map/],
  ['明天能浇地不', /^text/],
  ['灌溉订单', /irrigationorder/],
  ['水泵关不上了', /irrigationorder/],
  ['设置卡是啥', /useWaterCard/],
  ['设置在哪', /setup\/setup/],
  // Experts, the farmers' circle and messages
  ['有没有懂果树的专家', /specialist\?id=.+medical\/medical/],
  ['农友圈里有人种蒜不', /nongyouCircle/],
  ['谁给我发消息了', /chatPages/],
  ['有遮阳网没', /^text/],
])('"%s" gets the answer of its subject', (text, answer) => {
  expect(told(text)).toMatch(answer)
})

/** Without `row` in `rows` the question gets another answer. */
function expectNeeded<T>(rows: T[], row: T, question: string) {
  const answer = ask(question)
  const at = rows.indexOf(row)
  rows.splice(at, 1)
  const other = ask(question)
  rows.splice(at, 0, row)
  expect.soft(other, question).not.toEqual(answer)
}

test('every row in the table of answers is needed by its question', () => {
  for (const row of [...answers]) expectNeeded(answers, row, row[0])
})

test('every expression in the vocabulary is needed by its questions', () => {
  for (const row of [...keywordForms]) for (const question of row.questions) expectNeeded(keywordForms, row, question)
})

test('a question about the week\'s weather gets several days, a question about one day that day', () => {
  expect(ask('这周天气咋样').cont).toMatch(/今天.+；明天.+；后天/)
  expect(ask('明天天气咋样').cont).toMatch(/明天[^；]+$/)
})

test('the assistant admits when it has no answer', () => {
  expect(ask('宇宙有多大').cont).toMatch(/答不上来/)
  expect(ask('大葱多少钱一斤').cont).toMatch(/暂时没有大葱/)
  expect(ask('有遮阳网没').cont).toMatch(/没有找到您要的遮阳网/)
  expect(ask('剥花生壳的机器').cont).toMatch(/暂时没有剥花生壳的机器/)
})

test('the answer about land to rent shows the owners\' prices and leaves out land that is taken', () => {
  db().landLeases = db().landLeases.slice(0, 2)
  const [first, second] = db().landLeases
  Object.assign(first!, { leasePrice: 700, isRelease: 1 })
  Object.assign(second!, { leasePrice: 100, isRelease: 2 })
  const { cont, command } = ask('租地多少钱一亩')
  expect(cont).toMatch(/1块地.+700/)
  expect(cont).not.toMatch(/100/)
  expect(command).toHaveLength(2)
})

test('all machines of a kind are found, the cheapest first if the question asks for it', () => {
  const found = (text: string) => String(ask(text).ids).split(',').map(id => db().machines.find(one => one.id === id)!)
  const cheap = found('哪里有便宜的小麦收割机').map(one => Number(one.rentalUnitPrice))
  expect(cheap.length).toBeGreaterThan(2)
  expect(cheap).toEqual(cheap.toSorted((a, b) => a - b))
  expect(found('有没有果园拖拉机').map(one => one.machineryName)).toEqual([expect.stringContaining('果园'), expect.anything(), expect.anything()])
})

test('the illness that is named comes before a colour', () => {
  expect(ask('小麦得了白粉病，叶子发黄').cont).toMatch(/白粉病/)
  expect(ask('小麦叶子发黄是什么病').cont).toMatch(/发黄/)
})

test.each([
  // What is eaten or fed
  ['花生发霉了还能吃吗', /^知识库/], ['玉米恐怕有点发霉，喂鸡中不中', /^知识库/], ['赤霉麦子喂鸡行不', /^知识库/], ['羊草霉了还能喂不', /^知识库/],
  ['饲料生霉了喂鸭中不', /^为您找到.+饲料/], ['烧鸡长毛了能吃不', /^知识库/], ['棉籽饼起毛了还能喂牛不', /^知识库/], ['豆腐上一层白毛，洗洗能吃不', /^种地/],
  ['得了赤霉病的麦子打成面中不', /^赤霉病/], ['馍长了好多毛，还能吃不', /^种地/],
  ['霉玉米给猪行不', /^玉米叶/], ['面粉有霉味，蒸馒头行不', /^为您找到.+面粉/], ['俺家麦子得了赤霉病，磨面中不', /^赤霉病/],
  // What only sounds like it
  ['怎么存玉米不发霉，留着喂猪', /^存放前/], ['红薯咋存不长毛', /^红薯/], ['小鸡长毛了能吃玉米不', /^知识库/], ['草莓怎么防霉', /灰霉病/],
  ['玉米发霉了打什么药', /大小斑病/], ['草莓灰霉病打什么药，几天后能吃', /安全间隔期/], ['买的饲料发霉了，咋退', /^退款/], ['买没霉的玉米喂猪', /^为您找到.+玉米/],
  ['今年玉米都发霉了，一斤多少钱', /^今天玉米/], ['找收割机，玉米再不收就霉了', /^为您找到.+收割机/],
])('"%s" gets a warning of mouldy food and feed, and then the usual answer', (text, usual) => {
  const [, afterWarning] = ask(text).cont.split(/发霉的别吃.+找兽医。/)
  expect(afterWarning).toMatch(usual)
})

test.each([
  ['小麦赤霉病打什么药', /^赤霉病/], ['黄瓜霜霉病咋治', /^黄瓜/], ['有没有恶霉灵', /恶霉灵/], ['长毛兔多少钱一只', /长毛兔/], ['拖拉机出了毛病', /拖拉机/],
  ['小麦叶子咋发黄', /^麦苗发黄/], ['小麦叶子上有一层黄粉', /锈病/], ['小麦叶子黄，有锈粉', /锈病/],
])('"%s" gets its answer without a warning', (text, answer) => {
  expect(ask(text).cont).toMatch(answer)
  expect(ask(text).cont).not.toMatch('别吃')
})

test.each([
  ['去南地掰玉米，5人，130元/天', '找5个人掰玉米'], ['羊圈出粪，俩人，一天150', '找2个人羊圈出粪'], ['劈柴，2个人，一天120到150', '劈柴，2个人，一天120到150'],
])('"%s" leads to the form with these words', (text, title) => {
  const form = new URL(ask(text).command![0]!.page!, 'http://app')
  expect([form.pathname, ...form.searchParams.values()]).toEqual(['/pages/farmWork/newFarmWork', title, text])
})

test.each([
  '掰玉米，5人，130元/天，中不中', '5个人收玉米，一天150，有点高', '俺们5个人掰玉米，一天130', '收玉米5个人，一天150就去', '夫妻两人，求职，一天150',
  '掰玉米，5个人，一天130，一共几块钱',
])('"%s" is no demand for workers', text => {
  expect(told(text)).not.toMatch('newFarmWork')
})

test('a pesticide is found by its pest, and the answer says so when none fits exactly', () => {
  const first = (text: string) => db().supplies.find(one => one.id === String(ask(text).ids).split(',')[0])?.agriculturalMaterialName
  expect(first('有没有治白粉病的药')).toMatch(/白粉病/)
  expect(first('打蚜虫的药')).toMatch(/蚜虫/)
  expect(ask('杀红蜘蛛的药').cont).toMatch(/没有完全合适的/)
})
