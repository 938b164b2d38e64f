/*
 * Checks that accounts with very many coins can still pay, and that reading coins page by page
 * ends. Transfers are built both from gas coins and from named coins, then read back with
 * readTransfers.
 */
import { expect, it } from 'vitest'
import { fetchCoins } from '../client/fetchCoins'
import { buildTransfer } from './buildTransfer'
import { readTransfers } from './readTransfers'

const id = (position: number) => `0x${position.toString(16).padStart(64, '0')}`
const digest = '1'.repeat(32)

it('pays out of the many small coins that strangers have sent', () => {
  // With fewer than 512 sources allowed in a merge, 1200 coins can't be joined by one command.
  const coins = Array.from({ length: 1200 }, (_, position) => ({
    objectId: id(position),
    version: '1',
    digest,
  }))
  const payment = { sender: id(1), to: id(2), units: 7n }
  for (const tx of [buildTransfer({ ...payment, gas: coins }), buildTransfer({ ...payment, coins })]) {
    const { commands, ...data } = tx.getData()
    // The network's limit for one command.
    expect(commands.every(({ MergeCoins }) => (MergeCoins?.sources.length ?? 0) < 512)).toBe(true)
    expect(readTransfers({ ...data, commands })).toMatchObject([{ to: id(2), units: 7n }])
  }
})

it('counts no coin twice and comes to an end when a node always has another page', async () => {
  const coin = {
    coinType: '',
    coinObjectId: id(1),
    version: '1',
    digest,
    balance: '5',
    previousTransaction: '',
  }
  // Page and cursor stay the same for good, so fetchCoins has to notice the repetition itself.
  const getCoins = async () => ({ data: [coin], hasNextPage: true, nextCursor: id(1) })
  const coins = await fetchCoins({ client: { getCoins }, address: id(2), coinType: '' })
  expect(coins).toEqual([{ objectId: id(1), version: '1', digest, units: 5n }])
})
