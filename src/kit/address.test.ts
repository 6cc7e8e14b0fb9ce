/*
 * Checks that addresses are split into path and query even when they are joined wrongly or
 * followed by chat text, and that values survive formatting and parsing again.
 */
import { describe, expect, it } from 'vitest'
import { formatAddress, parseAddress, toQuery } from './address'

describe('addresses', () => {
  it.each([
    ['/pages/a/b', 'pages/a/b', {}],
    ['#/pages/a/b?id=7&type=1', 'pages/a/b', { id: '7', type: '1' }],
    ['/pages/a/b?&id=7', 'pages/a/b', { id: '7' }],
    ['/pages/a/b?id=7?type=1', 'pages/a/b', { id: '7', type: '1' }],
    ['/pages/a/b&id=7', 'pages/a/b', { id: '7' }],
    ['/pages/a/b?name=张三,李四&off=50%&path=/a/b=c', 'pages/a/b', { name: '张三,李四', off: '50%', path: '/a/b=c' }],
    ['/pages/a/b?word=%E5%BC%A0%&x=%zz', 'pages/a/b', { word: '张%', x: '%zz' }],
  ])('reads %s, however the server has joined it', (address, path, query) => {
    expect(parseAddress(address)).toEqual({ path, query })
  })

  const hex = '0a1b2c3d4e5f60718293a4b5c6d7e8f9'
  // Only parameters that hold ids or codes are cut at the first foreign character, so `title`
  // keeps its comma and text. An id that starts with Chinese characters has no code to cut out and
  // stays whole.
  it.each([
    ['id=1880000000000000009，明早来', { id: '1880000000000000009' }],
    ['id=1880000000000000009 see you', { id: '1880000000000000009' }],
    [`id=${hex}明早来`, { id: hex }],
    ['id=7。', { id: '7' }],
    ['id=1880000000000000008,1880000000000000009, 看看', { id: '1880000000000000008,1880000000000000009' }],
    ['lookFarmPeopleId=8&createBy=9（收麦子）', { lookFarmPeopleId: '8', createBy: '9' }],
    ['id=7&amp;type=2！便宜', { id: '7', type: '2' }],
    [`infoNo=${hex}&resourceType=zidi_work明早来`, { infoNo: hex, resourceType: 'zidi_work' }],
    ['id=隐私政策&title=2号地，麦子', { id: '隐私政策', title: '2号地，麦子' }],
  ])('reads %s without the words that follow a link, but with its Chinese values, also when browsers encode them', (query, values) => {
    // `encodeURI` turns the Chinese words into "%" sequences, so the value must be decoded before
    // it is cut.
    for (const text of [query, encodeURI(query)]) expect(parseAddress(`#/pages/a/b?${text}`).query).toEqual(values)
  })

  it('values arrive unchanged, and missing ones are left out', () => {
    const given = { nick: 'A&B=C#1?', path: '/opt%2FupFiles%2Fa.png', name: '王 五+1', count: 0, none: undefined, nothing: null }
    // The "%2F" in `path` is sent as "%252F" and must be decoded only once, or the stored path
    // would change.
    const address = formatAddress('pages/a/b', toQuery(given))
    expect(parseAddress(address).query).toEqual({ nick: 'A&B=C#1?', path: '/opt%2FupFiles%2Fa.png', name: '王 五+1', count: '0' })
  })
})
