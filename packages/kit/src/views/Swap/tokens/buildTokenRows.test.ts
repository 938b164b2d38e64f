/*
 * Checks the order, the merging and the search hits of buildTokenRows. The read helper unwraps
 * rows with readTokenRow, so plain tokens and search hits compare alike.
 */
import { expect, it } from 'vitest'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import type { SwapToken } from '@shared/types/swapToken'
import { buildTokenRows, readTokenRow } from './buildTokenRows'

const token = (symbol: string, fields: Partial<SwapToken> = {}) =>
  createSwapToken({ contractAddress: `0x${symbol}`, symbol, name: `The ${symbol} token`, ...fields })
/**
 * The spread comes last in the helper, so this empty address replaces 0xCOIN.
 */
const coin = token('COIN', { contractAddress: '' })
const usd = token('USD', { contractAddress: '0xAB' })
const gold = token('GOLD')
/**
 * The same contract as usd in other letters: both must get one key, or the token would show twice.
 */
const ownUsd = { ...usd, contractAddress: '0xab', balanceParsed: '5', fiatValue: '5' }
const ownGold = { ...gold, balanceParsed: '1', fiatValue: '1000' }
const fakeUsd = token('USD', { contractAddress: '0xbad', balanceParsed: '1000000', fiatValue: '1000000' })

const read = (choice: Parameters<typeof buildTokenRows>[0]) => {
  const { rows, firstUnverified } = buildTokenRows(choice)
  return { tokens: rows.map((row) => readTokenRow(row).item), firstUnverified }
}

it('begins with what the account has, each token once', () => {
  const answer = read({ listed: [coin, usd, gold], owned: [ownUsd, ownGold] })
  // Worth 1000 goes before worth 5, and the coin without a balance follows. Nothing is unverified,
  // hence -1.
  expect(answer).toEqual({ tokens: [ownGold, ownUsd, coin], firstUnverified: -1 })
})

it('puts what only a search has found last, however much of it there seems to be', () => {
  const search = { listed: [coin, gold, ownUsd], keywords: 'usd', found: [fakeUsd, usd] }
  // The found usd yields to ownUsd, which has the figures. The other one claims 1000000 but still
  // starts the unverified part, at index 1.
  expect(read(search)).toEqual({ tokens: [ownUsd, fakeUsd], firstUnverified: 1 })
  // What the server knows by a name of its own is there, too.
  const named = { listed: [coin, gold, ownUsd], keywords: 'metal', found: [gold, coin] }
  expect(read(named)).toEqual({ tokens: [gold, coin], firstUnverified: -1 })
})

it('tells where a search has hit', () => {
  // Both ends of a hit count: in GOLD, "ol" covers 1 to 2.
  const [row] = buildTokenRows({ listed: [gold], keywords: 'ol' }).rows
  expect(readTokenRow(row).matches).toContainEqual(
    expect.objectContaining({ key: 'symbol', indices: [[1, 2]] }),
  )
})
