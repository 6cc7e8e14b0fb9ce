/*
 * Sends article requests as a visitor and compares the answers with the articles in the test
 * database. The database is reset before each test, and expected values are mostly computed from
 * `db()`, so the tests follow the demo data. Lists go through `ask`, and `list` adds a full set of
 * default filters that a test overrides one at a time. Single articles go through `open`, which a
 * logged-in phone can send as well. The last test follows the file paths found in articles to the
 * stored files.
 */
import dayjs from 'dayjs'
import { beforeEach, expect, it, vi } from 'vitest'
import type { KnowledgeCategory, NewsArticle } from '../../src/domain/news'
import { phone, phoneOf } from '../core/testPhone'
import { db, resetDatabase } from '../core/database'
import { storedFile } from '../rules/files'
import { people } from '../seed/users'

beforeEach(resetDatabase)

const visitor = phone()
const ask = (name: string, data: object) => visitor(`GET news_information/newsInformation/${name}`, data) as Promise<NewsArticle[]>
/**
 * The spread comes last, so a test's own values win. `dateType` 1 has no entry in the handler's
 * ranges and therefore sets no date limit.
 */
const list = (data: object) => ask('getListByType', { knowLedgeId: '', dateType: 1, informationName: '', pageNo: 1, pageSize: 100, ...data })
/**
 * The parameter hides the `ask` above: here it is a phone, which takes the whole method and path.
 * `open(id, farmer)` sends the request as the farmer.
 */
const open = (associationNumber: string, ask = visitor) => ask('POST news_information/newsInformation/queryById', { associationNumber, browseType: 1 })
const headings = async () => {
  const { records } = await visitor('GET knowledgeinformationclassification/knowledgeInformationClassification/list', { knowledgeInformationType: 2 })
  return records as KnowledgeCategory[]
}

it('the articles are paged, newest first, and end with an empty page', async () => {
  const all = await list({})
  const times = all.map(one => one.releaseTime)
  // `sort` works in place, hence the copy. Text order is time order for these values, and the
  // handler relies on the same thing.
  expect(times).toEqual([...times].sort().reverse())
  expect((await list({ pageNo: 2, pageSize: 10 })).map(one => one.id)).toEqual(all.slice(10, 20).map(one => one.id))
  // Page 9 of 10 starts at position 80, so this holds while the demo data has at most 80 articles.
  expect(await list({ pageNo: 9, pageSize: 10 })).toEqual([])
})

it('every date filter finds articles, and only those of its time', async () => {
  const ages = async (dateType: number) => (await list({ dateType })).map(one => dayjs().diff(one.releaseTime, 'day'))
  const [week, month, quarter, older] = [await ages(2), await ages(3), await ages(4), await ages(5)]
  // The bounds allow for the lengths of months: one month back is at most 31 days, three months
  // are 89 to 92.
  expect([Math.max(...week) <= 7, Math.max(...month) <= 31, Math.max(...quarter) <= 92, Math.min(...older) >= 89]).toEqual([true, true, true, true])
  // Each wider filter includes the narrower one, so the differences count what the wider one adds:
  // at least five articles each time.
  expect([week.length, month.length - week.length, quarter.length - month.length, older.length].every(count => count > 4)).toBe(true)
  expect(quarter.length + older.length).toBe(db().news.length)
})

it('each category has its own articles in all three tabs, and the most discussed one comes first', async () => {
  const replies = (id: string) => db().newsComments.filter(one => one.informationNumber === id).length
  for (const { id: knowLedgeId, knowledgeInformationName } of await headings()) {
    const own = await list({ knowLedgeId })
    const counts = (await ask('queryMaximumReplies', { knowLedgeId, searchContent: '' })).map(one => replies(one.id))
    // Only the numbers of replies are compared, so articles with equal numbers may come in either
    // order.
    expect(counts, knowledgeInformationName).toEqual(own.map(one => replies(one.id)).sort((a, b) => b - a))
    for (const informationLabels of [3, 4]) {
      const labelled = await ask('queryUpToDate', { knowLedgeId, informationLabels, searchContent: '' })
      expect(labelled.length, `${knowledgeInformationName} ${informationLabels}`).toBeGreaterThan(0)
      expect(labelled).toEqual(own.filter(one => one.informationLabels.includes(String(informationLabels))))
    }
  }
})

it('a search finds text, not HTML tags', async () => {
  // In the heading a character stands between the two words, so each word has to be matched by
  // itself and the extra spaces ignored.
  expect((await list({ informationName: ' 大蒜  冷库 ' })).map(one => one.informationName)).toEqual([expect.stringContaining('大蒜存冷库')])
  expect(await list({ informationName: '<p>' })).toEqual([])
  expect(await list({ informationName: 'files' })).toEqual([])
})

it('everybody can read an article, and it is added to a logged-in user\'s browsing history', async () => {
  const farmer = phoneOf('farmer')
  const { id, vozPath } = db().news[0]!
  expect(await open(id)).toMatchObject({ id })
  expect(db().footprints).toEqual([])
  await open(id, farmer)
  expect(db().footprints).toMatchObject([{ createBy: people.farmer.id, kind: 'news', id }])
  // A refusal comes back from the phone as a text that begins with `refused`; it isn't thrown.
  expect(await open('0')).toMatch(/^refused/)
  expect(await storedFile(db(), vozPath)).toMatchObject({ type: 'audio/wav' })
})

it('the article whose id is in the settings exists', async () => {
  // The stub has to be in place before the settings load, hence the dynamic import: a static one
  // would run before the test body.
  vi.stubGlobal('location', new URL('http://localhost'))
  const { config } = await import('../../src/config')
  expect(await open(config.noticeArticleId)).toMatchObject({ sourceInformation: '青垄禾' })
})

it('all pictures and videos of the articles exist', async () => {
  const paths = db().news.flatMap(one => [one.sourceAvatar, ...one.promotionalImage.split(',').filter(Boolean)])
  const films = []
  for (const { id } of db().news) {
    const { informationalContent } = await open(id)
    // The lookbehind keeps `/files` out of the match: `/files/a.mp4` gives `/a.mp4`. `match`
    // returns null for an article without a video.
    films.push(...informationalContent.match(/(?<=\/files)[^\s"'<>]+?mp4/g) ?? [])
  }
  // Without this, an expression that finds nothing would let the loop below pass with no video
  // checked.
  expect(films).toHaveLength(1)
  paths.push(...films)
  for (const path of new Set(paths)) expect(await storedFile(db(), path), path).toBeTruthy()
})
