import { expect, test } from 'vitest'
import { isPublishableDemand, timeLabel, toConversation, type AssistantHistoryRecord } from './assistant'

const record = (id: string, dateTime: string, itemType = 'text'): AssistantHistoryRecord =>
  ({ id, problem: `问${id}`, answer: JSON.stringify({ itemType, cont: `答${id}` }), goodStatus: 1, badStatus: 0, dateTime })

test('history is shown oldest first, each question before its answer', () => {
  const items = toConversation([record('2', '2026-01-02 08:00:00'), { ...record('1', '2026-01-01 09:00:00'), answer: '{坏了' }])
  expect(items.map(one => one.cont)).toEqual(['问1', '{坏了', '问2', '答2'])
  expect(items[3]).toMatchObject({ id: '2', slrSesRecId: '2', goodStatus: 1, dateTime: '2026-01-02 08:00:00' })
  expect(toConversation(undefined)).toEqual([])
})

test.each([
  ['one for each day', ['2026-01-01 08:00:00', '2026-01-01 09:00:00', '2026-01-02 09:00:00'], ['2026-01-01 08:00:00', '', '2026-01-02 09:00:00']],
  ['one for each hour where records have only a time of day', ['2026-01-01 08:00:00', '20:10', '20:30', '21:00'], ['2026-01-01 08:00:00', '20:10', '', '21:00']],
])('the conversation shows times: %s', (_, times, labels) => {
  const items = toConversation(times.map((time, index) => record(String(index), time)).reverse())
  expect(items.map((_, index) => timeLabel(items, index)).filter((_, index) => index % 2 === 0)).toEqual(labels)
})

test('a question about news and a new question show no time', () => {
  const items = toConversation([record('1', '2026-01-01 08:00:00', 'news')])
  expect(timeLabel(items, 0)).toBe('')
  expect(timeLabel([{ type: 1, cont: '问', id: '3' }], 0)).toBe('')
})

test.each([
  ['我要找5个人收玉米每人一天150元', true],
  ['找两人浇地每天80', true],
  ['俺想找十个人种蒜每天一百五', true],
  ['需要找3人掰棒子1天120块钱', true],
  ['我要发布农活', false],
  ['我要找人收玉米', false],
  ['附近有没有小麦收割机', false],
  ['找两人浇地\n每天80', false],
  ['明天找3个人收白菜，一天130', false],
  ['找3个会开拖拉机的收玉米，一天200', true],
  ['找5个人干农活，掰玉米，一天150', true],
  ['招3个会开拖拉机的干活，浇地一天150', true],
  ['招3名妇女掰玉米，一天120，管午饭，电话13812345678', true],
  ['要2个师傅浇地，每天150，明天早上7点到11点，不管饭，男女不限', true],
  ['找5个人收玉米每人每天130元，怎么来都行', true],
  // These fit, but name no people
  ['我想找一点活干，收玉米种蒜都行，一天150', false],
  ['我想找一个收玉米的活，一天150', false],
  ['找3个人的活，收玉米种蒜，一天150', false],
  ['找三轮车收玉米，一天200', false],
  ['需要一个浇地的水泵，一天50', false],
  ['找两个收玉米的机器，一天1500', false],
  ['找3个无人机种地，一天300', false],
  // can also look for work
  ['俺想找两个人干的活，收玉米栽葱都中，一天150', false],
  ['找两个人收玉米的活，一天150', false],
  ['找5个人干掰玉米的活，一天150', false],
  ['找两个人浇地的工作，一天150', false],
  ['找两个人干的杂活，收玉米一天150', false],
  // ask something
  ['找5个人收玉米，一天150够不够', false],
  ['招5个人收玉米每天150元靠谱吗', false],
  // or take the demand back
  ...['已经找到了', '删除这条', '先别发', '作废', '开玩笑的', '昨天的', '下午收回', '这个活结束']
    .map((words): [string, boolean] => [`找5个人收玉米每人一天150元，${words}`, false]),
  ['  ', false],
])('"%s" can be published as a farm work at once: %s', (text, fits) => {
  expect(isPublishableDemand(text)).toBe(fits)
})
