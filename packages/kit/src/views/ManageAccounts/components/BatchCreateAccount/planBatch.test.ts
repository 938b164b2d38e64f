/*
 * Checks how ticks and route parameters become a batch, and where the numbering of accounts ends.
 */
import { expect, it } from 'vitest'
import { lastPage, listChosen, planBatch, rangeOfPage, readRange } from './planBatch'

const onEth = { walletId: 'hd-1', networkId: 'evm--1', deriveType: 'default' }
const common = { ...onEth, saveToDb: true, hideCheckingDeviceLoading: true, showUIProgress: true }

it('creates what is ticked, in ascending order', () => {
  // 3 is unticked and 1 is there already, which leaves 2, 7 and 10.
  const selection = { 10: true, 2: true, 7: true, 3: false, 1: true }
  const chosen = listChosen({ selection, added: new Set([1]) })
  const params = { ...common, indexes: [2, 7, 10] }
  expect(planBatch({ ...onEth, chosen })).toEqual({ mode: 'normal', saveToCache: true, params })
})

it('creates a range but for what is left out and what is there already', () => {
  // Numbers 3 to 6 are the indexes 2 to 5. Of these 3 is unticked and 5 exists, while the tick on
  // 9 lies outside and is ignored.
  const range = readRange({ from: '3', count: '4' })
  const chosen = listChosen({ range, selection: { 3: false, 4: true, 9: true }, added: new Set([5]) })
  expect(chosen).toEqual([2, 4])
  const excludedIndexes = { 3: true, 5: true }
  const params = { ...common, fromIndex: 2, toIndex: 5, excludedIndexes }
  expect(planBatch({ ...onEth, range, chosen })).toEqual({ mode: 'advanced', saveToCache: true, params })
})

it('knows no account above the last that a path has room for', () => {
  const last = { toIndex: 2 ** 31 - 1 }
  expect(rangeOfPage(lastPage)).toEqual({ fromIndex: 2 ** 31 - 8, ...last })
  // Only one account is left from the last number on, so the amount of 100 shrinks to it.
  expect(readRange({ from: '2147483648', count: '100' })).toEqual({ fromIndex: 2 ** 31 - 1, ...last })
  expect(readRange({ from: '1', count: '101' })).toEqual({ fromIndex: 0, toIndex: 99 })
  // In turn: nothing given, no amount, a number below 1, and one beyond the last.
  const unreadable = [{}, { from: '1' }, { from: '0', count: '1' }, { from: '2147483649', count: '1' }]
  expect(unreadable.map((params) => readRange(params))).toEqual(unreadable.map(() => undefined))
})
