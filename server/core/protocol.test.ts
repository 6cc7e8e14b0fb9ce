/*
 * Tests that declared operations and registered handlers match, and that replies keep only
 * declared fields. Importing the app registers the handlers that the tests look up.
 */
import { expect, test, vi } from 'vitest'
import './app'
import { findHandler, onPublic } from './on'
import { knownFields, withTakenFields } from './protocol'

test('every operation has a handler', () => {
  const unanswered = Object.keys(knownFields).filter(key => {
    const [method = '', path = ''] = key.split(' ')
    // Handlers are stored under decoded keys, so a %20 in a path must become a space before the
    // lookup.
    return method !== 'SOCKET' && !findHandler(method, decodeURIComponent(path))
  })
  expect(unanswered).toEqual([])
})

test('a handler without a type is refused with a sentence that says where the type belongs', () => {
  // The cast gets past the compiler, so that the check at registration is what throws.
  expect(() => onPublic('GET sys/nowhere' as never, () => undefined)).toThrow('Add "GET sys/nowhere" to src/domain/operations')
})

test('fields that an operation\'s type doesn\'t name are left out, also in records inside records, and the log names them', () => {
  const log = vi.spyOn(console, 'info').mockImplementation(() => {})
  // Puts the record inside two nested lists, to show that cost is removed at that depth too.
  const command = (found: object) => ({ cont: '找到了', command: [{ commandType: '农资', dataList: [found] }] })
  const sent = { ...command({ materialId: '7', cost: 3 }), mood: 'good' }
  expect(withTakenFields('POST chatBot/slrContToSpeechCommand', sent)).toEqual(command({ materialId: '7' }))
  expect(log.mock.calls).toEqual([['POST chatBot/slrContToSpeechCommand has no field mood in src/domain/operations']])
})
