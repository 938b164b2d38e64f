/*
 * Checks which transactions give away something that a swap has no need to give, and which
 * payments can still be read beside calls. Each case adds its own commands to the same small swap,
 * so the verdict depends on the addition alone.
 */
import { Transaction } from '@mysten/sui/transactions'
import { expect, it } from 'vitest'
import { readPayments } from './readTransfers'
import { takesUnordered } from './takesUnordered'

const id = (digit: string) => `0x${digit.repeat(64)}`
const [owner, thief] = [id('1'), id('2')]
const thing = { objectId: id('3'), version: '1', digest: '1'.repeat(32) }

/**
 * The swap itself sends a whole object back to the owner, so the case without additions also
 * proves that gifts to oneself don't count.
 */
const build = (write: (tx: Transaction) => void) => {
  const tx = new Transaction()
  tx.setSender(owner)
  const [sold] = tx.splitCoins(tx.gas, [50])
  const [bought] = tx.moveCall({ target: `${id('4')}::pool::swap`, arguments: [sold] })
  tx.transferObjects([bought, tx.objectRef({ ...thing, objectId: id('5') })], owner)
  write(tx)
  return tx.getData()
}

it.each<[what: string, write: (tx: Transaction) => void, isTheft: boolean]>([
  ['nothing else', () => {}, false],
  ['a part of a coin', (tx) => tx.transferObjects([tx.splitCoins(tx.gas, [1])], thief), false],
  ['an object', (tx) => tx.transferObjects([tx.objectRef(thing)], thief), true],
  ['all coins', (tx) => tx.transferObjects([tx.gas], thief), true],
  [
    'an object by a call',
    (tx) =>
      tx.moveCall({
        target: '0x2::transfer::public_transfer',
        arguments: [tx.objectRef(thing), tx.pure.address(thief)],
      }),
    true,
  ],
])('knows what no swap needs to give: %s', (_what, write, isTheft) => {
  expect(takesUnordered(build(write))).toBe(isTheft)
})

it('reads payments also beside calls, but no amount that a call may have changed', () => {
  const data = build((tx) => {
    const [paid, changed] = tx.splitCoins(tx.gas, [7, 8])
    tx.moveCall({ target: `${id('4')}::pool::fill`, arguments: [changed] })
    tx.transferObjects([paid, changed], thief)
  })
  // The call touches the part of 8, which is then forgotten, while the part of 7 is still known
  // when it is transferred. The calls alone make isAll false.
  expect(readPayments(data)).toMatchObject({ payments: [{ to: thief, units: 7n }], isAll: false })
})
