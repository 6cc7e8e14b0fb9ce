// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { createApp } from 'vue'
import businessCard from './businessCard.vue'

// Type 7 has no colour of its own, yet gets the same corner text and badge as type 3.
test.each([
  [1, '', '', '已认证LV1'],
  [2, 'green', '30年经验', '经验老农'],
  [3, 'yellow', '金牌认证', '金牌专家'],
  [7, '', '金牌认证', '金牌专家'],
])('the card of an expert of type %s has the colour "%s", the corner text "%s" and the badge %s', (type, tint, corner, badge) => {
  const box = document.createElement('div')
  createApp(businessCard, { objData: { type, img: '', name: '', serveArr: [], text: '', address: '' } }).mount(box)
  const card = box.querySelector('article')!
  // With an empty colour, `trim` removes the blank after "wide". A card without a `b` counts as
  // having an empty corner text.
  expect([card.className, card.querySelector('b')?.textContent ?? '', card.querySelector('.badges')!.textContent])
    .toEqual([`record-card wide ${tint}`.trim(), corner, badge])
})
