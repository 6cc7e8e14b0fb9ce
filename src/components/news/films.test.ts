/*
 * Runs `videoUrls` on small pieces of HTML and compares the URLs found, including their order.
 */
import { expect, it } from 'vitest'
import { videoUrls } from './films'

// In the first row "?t=1" is cut off, because a match ends with the extension. "mp4_picture" fails
// since "_" continues the word.
it.each([
  [
    'every video, in order',
    '<video src="https://a.cn/1.mp4"></video>看http://b.cn/%E9%BA%A6/2.MOV，再看 https://c.cn/3.avi?t=1',
    ['https://a.cn/1.mp4', 'http://b.cn/%E9%BA%A6/2.MOV', 'https://c.cn/3.avi'],
  ],
  ['a video behind a picture on the same line', '<img src="https://a.cn/1.jpg"><video src=\'https://a.cn/1.mp4\'>', ['https://a.cn/1.mp4']],
  ['no URL in which "avi" or "mp4" is only part of a longer word', '<a href="https://www.aviation.cn/drone.html">https://a.cn/1.mp4_picture.jpg</a>', []],
  ['nothing if the article has no text', undefined, []],
])('the videos found in an article: %s', (_, html, films) => {
  expect(videoUrls(html)).toEqual(films)
})
