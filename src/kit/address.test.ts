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

  it('values arrive unchanged, and missing ones are left out', () => {
    const given = { nick: 'A&B=C#1?', path: '/opt%2FupFiles%2Fa.png', name: '王 五+1', count: 0, none: undefined, nothing: null }
    const address = formatAddress('pages/a/b', toQuery(given))
    expect(parseAddress(address).query).toEqual({ nick: 'A&B=C#1?', path: '/opt%2FupFiles%2Fa.png', name: '王 五+1', count: '0' })
  })
})
