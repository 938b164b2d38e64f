/*
 * Checks where `sortIndexUtils` places items in a list that the user orders. Some indices have
 * random parts, so the tests round these or compare the resulting order.
 */
import { expect, it } from 'vitest'
import { sortIndexUtils } from './sortIndexUtils'

const { buildNewSortIndex, buildSortedList } = sortIndexUtils

type Bookmark = { url: string; title?: string; sortIndex?: number }

it('finds a place between, before and after others', () => {
  expect(buildNewSortIndex({ prev: { sortIndex: 5 }, next: { sortIndex: 6 } })).toBe(5.5)
  expect(buildNewSortIndex({ target: { sortIndex: 3 } })).toBe(3)
  // 5 + 1 and a random part below 1 stays under 7.
  expect(Math.floor(buildNewSortIndex({ prev: { sortIndex: 5 } }))).toBe(6)
  expect(Math.ceil(buildNewSortIndex({ next: { sortIndex: 6 } }))).toBe(5)
})

it('adds saved items after the old ones, in their order, each in place of an old one with its key', () => {
  const oldList: Bookmark[] = [{ url: 'a' }, { url: 'b' }]
  const saveItems: Bookmark[] = [{ url: 'c' }, { url: 'a', title: 'new' }, { url: 'd' }]
  const uniqByFn = ({ url }: Bookmark) => url
  const list = buildSortedList({ oldList, saveItems, uniqByFn })
  expect(list.map(({ url, title }) => title ?? url)).toEqual(['b', 'c', 'new', 'd'])

  // The list has its indices from the first call, and -1 sorts before them all.
  const moved = buildSortedList({ oldList: list, saveItems: [{ url: 'd', sortIndex: -1 }], uniqByFn })
  expect(moved.map(uniqByFn)).toEqual(['d', 'b', 'c', 'a'])
})
