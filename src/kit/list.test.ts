// @vitest-environment happy-dom
import { describe, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { Failed, Refused } from './outcome'
import { usePagedList } from './list'

const rows = (from: number, count: number) => Array.from({ length: count }, (_, index) => ({ id: from + index }))
const ids = (list: ReturnType<typeof usePagedList<{ id: number }>>) => list.items.value.map(item => item.id)

describe('a paged list', () => {
  it.each([
    ['a page with a number of pages', [{ records: rows(0, 2), pages: 2 }, { records: rows(2, 2), pages: 2 }], 4],
    ['plain lists, the last one short', [rows(0, 2), rows(2, 1)], 3],
    ['a plain list and then nothing', [rows(0, 2), null], 2],
    ['a reply without any list', [{ success: true, result: null }], 0],
  ])('reads %s to the end', async (_, replies, count) => {
    const asked: number[] = []
    const list = usePagedList<{ id: number }>(async ({ pageNo }) => {
      asked.push(pageNo)
      return replies[pageNo - 1]
    }, { pageSize: 2 })
    for (let step = 0; step < 5; step++) await list.more()
    expect(ids(list)).toEqual(rows(0, count).map(row => row.id))
    expect(asked).toEqual(replies.map((_, index) => index + 1))
    expect(list.state.value).toBe('ended')
  })

  it('requests the same page again after an error', async () => {
    const asked: number[] = []
    const outcomes = [rows(0, 2), new Refused(), new Failed(), rows(2, 1)]
    const list = usePagedList<{ id: number }>(async ({ pageNo }) => {
      asked.push(pageNo)
      const outcome = outcomes.shift()
      if (outcome instanceof Error) throw outcome
      return outcome
    }, { pageSize: 2 })
    for (let step = 0; step < 4; step++) await list.more()
    expect(asked).toEqual([1, 2, 2, 2])
    expect(ids(list)).toEqual([0, 1, 2])
  })

  it('starts with the first page if the list was emptied', async () => {
    const asked: number[] = []
    const outcomes = [rows(0, 2), rows(2, 2), new Failed(), rows(0, 2)]
    const list = usePagedList<{ id: number }>(async ({ pageNo }) => {
      asked.push(pageNo)
      const outcome = outcomes.shift()
      if (outcome instanceof Error) throw outcome
      return outcome
    }, { pageSize: 2 })
    await list.more()
    await list.more()
    list.items.value = []
    await list.reload()
    await list.more()
    expect(asked).toEqual([1, 2, 1, 1])
  })

  it.each([
    ['empty', [rows(0, 1), rows(1, 2), []], 3],
    ['whole', [rows(0, 5)], 5],
  ] as const)('with `ends: "%s"` requests pages until the list ends', async (ends, replies, count) => {
    const asked: number[] = []
    const list = usePagedList<{ id: number }>(async ({ pageNo }) => {
      asked.push(pageNo)
      return replies[pageNo - 1]
    }, { pageSize: 2, ends })
    for (let step = 0; step < 5; step++) await list.more()
    expect([ids(list).length, asked.length]).toEqual([count, replies.length])
  })

  it('refreshes all loaded pages in one request, and continues after them', async () => {
    const asked: object[] = []
    const records = rows(0, 5)
    const list = usePagedList<{ id: number }>(async page => {
      asked.push(page)
      return { records: records.slice((page.pageNo - 1) * page.pageSize, page.pageNo * page.pageSize), pages: Math.ceil(records.length / page.pageSize) }
    }, { pageSize: 2 })
    await list.more()
    await list.more()
    records.unshift({ id: 9 })
    await list.refresh()
    expect(ids(list)).toEqual([9, 0, 1, 2])
    await list.more()
    expect(ids(list)).toEqual([9, 0, 1, 2, 3, 4])
    expect(asked.slice(2)).toEqual([{ pageNo: 1, pageSize: 4 }, { pageNo: 3, pageSize: 2 }])
    expect(list.state.value).toBe('ended')
  })

  it("doesn't repeat records that new ones have moved to the next page, and stays ended after a refresh", async () => {
    const records = rows(0, 3)
    const asked: number[] = []
    const list = usePagedList<{ id: number }>(async ({ pageNo, pageSize }) => {
      asked.push(pageSize)
      return records.slice((pageNo - 1) * pageSize, pageNo * pageSize)
    }, { pageSize: 2, ends: 'empty' })
    await list.more()
    records.unshift({ id: 9 })
    await list.more()
    expect(ids(list)).toEqual([0, 1, 2])
    await list.more()
    await list.refresh()
    expect([ids(list), list.state.value]).toEqual([[9, 0, 1, 2], 'ended'])
    await list.refresh()
    expect(asked).toEqual([2, 2, 2, 6, 6])
  })

  it('goes on after a page of known records, and ends when the same ones come again', async () => {
    const asked: number[] = []
    const pages = [rows(1, 2), rows(1, 2)]
    const list = usePagedList<{ id: number }>(async ({ pageNo }) => {
      asked.push(pageNo)
      return pages[pageNo - 1] ?? rows(3, 2)
    }, { pageSize: 2 })
    for (let step = 0; step < 9; step++) await list.more()
    expect([ids(list), asked, list.state.value]).toEqual([[1, 2, 3, 4], [1, 2, 3, 4, 5], 'ended'])
  })

  it('skips no record of the next page after one was removed', async () => {
    const records = rows(0, 5)
    const list = usePagedList<{ id: number }>(async ({ pageNo, pageSize }) => records.slice((pageNo - 1) * pageSize, pageNo * pageSize), { pageSize: 2 })
    await list.more()
    records.splice(0, 1)
    list.drop(one => one.id === 0)
    expect(ids(list)).toEqual([1])
    await vi.waitFor(() => expect(ids(list)).toEqual([1, 2]))
    await list.more()
    expect(ids(list)).toEqual([1, 2, 3, 4])
  })

  describe('when records leave the list while it is read', () => {
    /** A server with records `0` to `count - 1`, which `change` can add to and remove from. */
    function listOf(count: number, total: (all: number) => unknown = all => all) {
      const asked: string[] = []
      const server = { records: rows(0, count), faults: [] as (Error | undefined)[] }
      const list = usePagedList<{ id: number }>(async ({ pageNo, pageSize }, isRefresh) => {
        asked.push(`${pageNo}×${pageSize}${isRefresh ? ' again' : ''}`)
        const fault = server.faults.shift()
        if (fault) throw fault
        const { records } = server
        return { records: records.slice((pageNo - 1) * pageSize, pageNo * pageSize), total: total(records.length), pages: Math.ceil(records.length / pageSize) }
      }, { pageSize: 3 })
      const remove = (...gone: number[]) => void (server.records = server.records.filter(one => !gone.includes(one.id)))
      const readAll = async () => {
        for (let step = 0; step < 20 && list.state.value !== 'ended'; step++) await list.more()
      }
      return { asked, server, list, remove, readAll }
    }

    it.each<[string, pages: number, gone: number[], come: number[], total?: (all: number) => unknown]>([
      ['one', 1, [1], []],
      ['so many that a page is gone', 2, [0, 1, 2, 4], []],
      ['so many that there are no more pages', 2, [0, 1, 2, 3, 4, 5], []],
      ['some, while new ones come', 2, [0, 1, 3], [20]],
      ['one, and the total is a text', 1, [1], [], String],
    ])('shows each of the others once: %s', async (_, pages, gone, come, total) => {
      const { server, list, remove, readAll } = listOf(11, total)
      for (let page = 0; page < pages; page++) await list.more()
      remove(...gone)
      server.records.unshift(...come.map(id => ({ id })))
      await readAll()
      const shown = ids(list)
      expect(new Set(shown).size).toBe(shown.length)
      expect(shown).toEqual(expect.arrayContaining(rows(0, 11).map(one => one.id)))
    })

    it('keeps their order, also after several pages were loaded at once, and asks for earlier pages only then', async () => {
      const { asked, list, remove, readAll } = listOf(14)
      for (let page = 0; page < 3; page++) await list.more()
      await list.refresh()
      remove(0, 4, 5, 7)
      await readAll()
      expect(ids(list)).toEqual(rows(0, 14).map(one => one.id))
      expect(asked).toEqual(['1×3', '2×3', '3×3', '1×9 again', '4×3', '3×3 again', '2×3 again'])
    })

    it('reads them after an error half way, and when more leave meanwhile', async () => {
      const { server, list, remove, readAll } = listOf(11)
      await list.more()
      await list.more()
      remove(0)
      server.faults = [undefined, new Failed()]
      await list.more()
      expect([ids(list).length, list.state.value]).toEqual([6, 'offline'])
      const loading = list.more()
      remove(1)
      await loading
      await readAll()
      expect(ids(list)).toEqual(rows(0, 11).map(one => one.id))
    })

    it.each([[undefined], [null], [0]])('asks for no page twice if the total is %s', async total => {
      const { asked, list, remove, readAll } = listOf(8, () => total)
      await list.more()
      remove(0)
      await readAll()
      expect(asked).toEqual(['1×3', '2×3', '3×3'])
    })
  })

  it('loads again on the next tap after a network error', async () => {
    const answers = [async () => Promise.reject(new Failed()), async () => rows(0, 2), async () => Promise.reject(new Failed()), async () => rows(2, 1)]
    const list = effectScope().run(() => usePagedList<{ id: number }>(() => answers.shift()!(), { pageSize: 2 }))!
    for (const [count, state] of [[2, 'waiting'], [3, 'ended']] as const) {
      await list.more()
      expect(list.state.value).toBe('offline')
      dispatchEvent(new Event('click'))
      await vi.waitFor(() => expect([ids(list).length, list.state.value]).toEqual([count, state]))
    }
  })

  it('ignores the answer of an outdated request', async () => {
    const answers: ((reply: unknown) => void)[] = []
    const list = usePagedList<{ id: number }>(() => new Promise(resolve => answers.push(resolve)), { pageSize: 2 })
    const old = list.reload()
    void list.more()
    const fresh = list.reload()
    expect(answers).toHaveLength(2)
    answers[1]!(rows(10, 1))
    answers[0]!(rows(0, 2))
    await Promise.all([old, fresh])
    expect(ids(list)).toEqual([10])
    expect(list.state.value).toBe('ended')
  })
})
