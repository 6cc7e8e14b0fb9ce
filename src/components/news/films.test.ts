import { expect, it } from 'vitest'
import { filmsIn } from './films'

it.each([
  ['each film once more, in order', '<video src="https://a.cn/1.mp4"></video>看http://b.cn/%E9%BA%A6/2.MOV，再看 https://c.cn/3.avi?t=1', ['https://a.cn/1.mp4', 'http://b.cn/%E9%BA%A6/2.MOV', 'https://c.cn/3.avi']],
  ['a film behind a picture on the same line', '<img src="https://a.cn/1.jpg"><video src=\'https://a.cn/1.mp4\'>', ['https://a.cn/1.mp4']],
  ['no film in a name that only begins like one', '<a href="https://www.aviation.cn/drone.html">https://a.cn/1.mp4_picture.jpg</a>', []],
  ['nothing in a missing text', undefined, []],
])('an article names %s', (_, html, films) => {
  expect(filmsIn(html)).toEqual(films)
})
