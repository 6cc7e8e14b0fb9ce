// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createApp } from 'vue'
import newNewsCard from './newNewsCard.vue'

/**
 * Mounts the card outside the document and returns what a reader would see. `text` joins the
 * contents of all elements without blanks, so it also fixes their order.
 */
function draw(sub: object) {
  const box = document.createElement('div')
  createApp(newNewsCard, { sub }).mount(box)
  return { text: box.textContent, labels: [...box.querySelectorAll('b')].map(one => one.textContent), pictures: box.querySelectorAll('img').length }
}

const article = { informationName: '冬前麦田', informationalTitle: '三件事', updateTime: '2026-12-01 08:00:00' }

// Codes "5,4,9" give "头条", "热门" and an empty label: the order is that of the article, and the
// unknown code 9 still gets its element. Five pictures are cut to three.
test.each([
  ['labels in their order, an unknown one empty', { informationLabels: '5,4,9' }, ['头条', '热门', ''], 0, '头条热门冬前麦田2026-12-01 08:00:00'],
  ['a summary beside its picture, and the source', { promotionalImage: '/a.svg', sourceInformation: '服务站' }, [], 1, '冬前麦田三件事2026-12-01 08:00:00服务站'],
  ['no more than three pictures', { promotionalImage: '/a.svg,/b.svg,/c.svg,/d.svg,/e.svg' }, [], 3, '冬前麦田三件事2026-12-01 08:00:00'],
  ['no summary without a picture', { promotionalImage: null, sourceInformation: '' }, [], 0, '冬前麦田2026-12-01 08:00:00'],
])('the card of an article shows %s', (_, more, labels, pictures, text) => {
  expect(draw({ ...article, ...more })).toEqual({ text, labels, pictures })
})

// Without `sub` not even an empty frame may appear.
test('the card draws nothing without an article', () => {
  const box = document.createElement('div')
  createApp(newNewsCard).mount(box)
  expect(box.children).toHaveLength(0)
})
