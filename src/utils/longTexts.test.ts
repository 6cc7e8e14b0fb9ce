// @vitest-environment happy-dom
import { areaList } from '@vant/area-data'
import { expect, it } from 'vitest'
import { picturesIn } from '@/components/assistant/answers/newsPictures'
import { videoUrls } from '@/components/news/films'
import { placeIn } from '@/domain/parcel'
import { readPastedAddress } from '@/domain/pastedAddress'
import { fn, getSimpleText } from '@/unused/tools'

// A regular expression that starts again at every character would take quadratic time
it.each<[string, string, (text: string) => unknown]>([
  ['the text of an article', '<', getSimpleText],
  ['the pictures of an article', '<img src', fn],
  ['the pictures of an answer', '<img ', picturesIn],
  ['the videos of an article', 'http://a.cn/', videoUrls],
  ['the place of a parcel', '【', placeIn],
  ['an address with many spaces', ' 1', text => readPastedAddress(`张三${text.replaceAll('1', ' ')}13800000001`, areaList)],
  ['an address with many provinces', '省', text => readPastedAddress(`张三13800000001${text}\u2028号`, areaList)],
])('long texts are parsed quickly: %s', (_, piece, read) => {
  const text = piece.repeat(300_000 / piece.length)
  // Not the time on the clock, as the machine may be busy with other tests
  const start = process.cpuUsage()
  read(text)
  expect(process.cpuUsage(start).user / 1000).toBeLessThan(1000)
})
