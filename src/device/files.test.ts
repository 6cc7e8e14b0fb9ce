// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { ownCopy, rememberUpload, showOwnCopy } from './files'

it('a photo that the user has deleted since its upload comes from the server, and one that doesn\'t load there from the phone', () => {
  const [address, own] = ['http://localhost/a.jpg', 'blob:a']
  rememberUpload(address, own)
  const image = Object.assign(document.createElement('img'), { src: address, srcset: ownCopy(address) })
  image.addEventListener('error', showOwnCopy)
  image.dispatchEvent(new Event('error'))
  expect([image.srcset, image.src]).toEqual(['', address])
  image.dispatchEvent(new Event('error'))
  expect(image.src).toBe(own)
})
