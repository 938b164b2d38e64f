/*
 * Checks how rows from a block explorer become history entries. The rows come as three lists, of
 * transactions, token moves and coin moves, which are joined by hash. The tests turn on one
 * distinction: a transaction from the account was signed by it, whereas a token move only repeats
 * what some contract reported and may name anybody as the sender. The small builders below make
 * rows with defaults and cut the result down to the fields that a test compares.
 */
import { expect, it } from 'vitest'
import { HISTORY_PAGE_SIZE } from '@shared/constants/history'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { encodeCall } from '../transactions/encodeCall'
import { buildExplorerHistory } from './buildExplorerHistory'
import type { ExplorerRow } from './buildExplorerHistory'

const me = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266'
const friend = '0x2222222222222222222222222222222222222222'
/**
 * Differs from `friend` in the last digit only, as an address made to be mistaken for it would.
 */
const lookAlike = '0x2222222222222222222222222222222222222229'
const token = '0x3333333333333333333333333333333333333333'
/**
 * What the account signed: a token transfer of 10 to `friend`.
 */
const input = encodeCall({ selector: '0xa9059cbb', types: ['address', 'uint256'], values: [friend, 10n] })

const move = (hash: string, fields: ExplorerRow = {}): ExplorerRow => ({
  hash,
  from: me,
  to: friend,
  value: '10',
  contractAddress: token,
  tokenDecimal: '0',
  timeStamp: '9',
  ...fields,
})
const list = (transactions: ExplorerRow[], tokenMoves: ExplorerRow[], coinMoves: ExplorerRow[] = []) => {
  const lists = { transactions, tokenMoves, coinMoves }
  return buildExplorerHistory({ network: presetNetworksMap.eth, accountAddress: me, ...lists }).data
}
const build = (transactions: ExplorerRow[], tokenMoves: ExplorerRow[]) => {
  const data = list(transactions, tokenMoves)
  // The sender is reduced to whether it is the account, which is what tells an own payment from a
  // claimed one.
  return data.map(({ tx, label, from, to }) => [tx, label, from === me, to])
}

it('tells who was paid by what was signed', () => {
  const transactions = [
    { hash: '0x1', from: me, to: token, value: '0', input, timeStamp: '9' },
    { hash: '0x2', from: me, to: token, value: '0', input: '0x12345678', timeStamp: '8' },
  ]
  // The moves contradict the signed input of 0x1, which says 10 to `friend`. 0x2 has input that
  // names no known function, and 0x3 has no transaction at all, though its move claims to come
  // from the account.
  const moves = [
    move('0x1', { to: token, value: '1' }),
    move('0x1', { value: '9' }),
    move('0x2', { to: lookAlike }),
    move('0x3', { to: lookAlike, timeStamp: '7' }),
  ]
  // The recipient of 0x1 comes from the input, and 0x2 shows the contract that was called. 0x3
  // isn't told as sent by the account.
  expect(build(transactions, moves)).toEqual([
    ['0x1', 'Send', true, friend],
    ['0x2', 'Contract Interaction', true, token],
    ['0x3', 'Contract Interaction', false, lookAlike],
  ])
})

it('counts the coins that contracts pass on', () => {
  const sale = { hash: '0x1', from: me, to: friend, value: '0', input: '0x12345678', timeStamp: '9' }
  const coins = { from: friend, to: me, value: '5', timeStamp: '8', contractAddress: '', isError: '0' }
  // For 0x1 only the first coin row counts, so 5 is received once: the second failed and the third
  // moves nothing. 0x2 gives its hash under the other field name, and 0x3 makes no entry, as its
  // only row is worth zero.
  const found = list(
    [sale],
    [move('0x1')],
    [
      { ...coins, hash: '0x1' },
      { ...coins, hash: '0x1', isError: '1' },
      { ...coins, hash: '0x1', value: '0' },
      { ...coins, transactionHash: '0x2' },
      { ...coins, hash: '0x3', value: '0' },
      // Anybody's contract can make these, and they bring nothing.
      { ...coins, hash: '0x4', type: 'delegatecall' },
      { ...coins, hash: '0x5', type: 'call', callType: 'delegatecall' },
    ],
  )
  const amountsOf = (moves: { token: string; amount: unknown }[]) =>
    moves.map((one) => [one.token, one.amount])
  expect(found.map(({ tx, sends, receives }) => [tx, amountsOf(sends), amountsOf(receives)])).toEqual([
    ['0x1', [[token, '10']], [['', '5']]],
    ['0x2', [], [['', '5']]],
  ])
})

it('calls nothing unsigned that is older than the known transactions', () => {
  // Fills a whole page with times counting down from 1000, while the moves below keep time 9.
  // Their transactions may lie beyond the page, so a missing one proves nothing.
  const transactions = Array.from({ length: HISTORY_PAGE_SIZE }, (_, index) => ({
    hash: `0x${index}`,
    from: me,
    to: friend,
    value: '1',
    timeStamp: String(1000 - index),
  }))
  const received = { from: friend, to: me }
  const old = [move('0xsent'), move('0xgot', received), move('0xswapped'), move('0xswapped', received)]
  const told = build(transactions, old).slice(HISTORY_PAGE_SIZE)
  // Only the plain receipt is left. The other two hashes have a move out of the account that no
  // known transaction confirms, and the swap is dropped whole, with its incoming half.
  expect(told).toEqual([['0xgot', 'Receive', false, me]])
})

it('calls nothing unsigned that came after the last known transactions', () => {
  const moves = [move('0xsent'), move('0xgot', { from: friend, to: me })]
  const lists = { transactions: [], tokenMoves: moves, coinMoves: [] }
  const read = (isOld: boolean) =>
    buildExplorerHistory({ network: presetNetworksMap.eth, accountAddress: me, isOld, ...lists }).data
  // With no transactions to compare times with, `isOld` decides: the unconfirmed outgoing move is
  // kept when it is false and left out when it is true, while the receipt stays in both.
  expect([false, true].map((isOld) => read(isOld).map(({ tx }) => tx))).toEqual([
    ['0xsent', '0xgot'],
    ['0xgot'],
  ])
})

it('leaves out what others did', () => {
  const received = { hash: '0x1', from: friend, to: me, value: '1', timeStamp: '9' }
  // The account is on neither side, once as a transaction and once as a token move.
  const others = { from: friend, to: lookAlike }
  const told = build([received, { ...received, ...others, hash: '0x2' }], [move('0x3', others)])
  expect(told.map(([hash]) => hash)).toEqual(['0x1'])
})

it('leaves out what can’t be read, but never tells an unreadable list as an empty one', () => {
  // An amount in exponent form isn't read as a whole number, nor is the negative one below. Each
  // costs only its own row.
  const odd = { hash: '0x1', from: me, to: friend, value: '1.2e+20', timeStamp: '9' }
  const negative = move('0x3', { from: friend, to: me, value: '-1' })
  expect(build([odd, { ...odd, hash: '0x2', value: '1' }], [negative])).toEqual([
    ['0x2', 'Send', true, friend],
  ])
  // Here the unreadable row is the only one, and an empty result would look like an account
  // without history.
  expect(() => build([odd], [])).toThrow('no readable list')
})
