/*
 * Cuts `raiseExchange` off at several points on a running Anvil chain, by a keeper that sends some
 * of its calls and then throws. A full run must then complete the exchange, and another must leave
 * the chain without a new block.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, it } from 'vitest'
import { startAnvil } from '../anvil/startAnvil'
import { createEvmNetwork } from '../createEvmNetwork'
import { evmChain } from '../evmChain'
import { createKeeper } from './createKeeper'
import type { Keeper } from './createKeeper'
import { deployments } from './deployments'
import { raiseExchange } from './raiseExchange'
import { readReserves } from './readReserves'

// With an hour between blocks, a run that waited for the next timed block would outlast the test.
it.each([{ blockTime: undefined }, { blockTime: 3600 }])(
  'finishes what a kill cut off, and then leaves it as it is (blocks each $blockTime s)',
  async ({ blockTime }) => {
    const stateDir = await mkdtemp(join(tmpdir(), 'exchange-'))
    const anvil = await startAnvil({ stateDir, blockTime })
    const { node } = createEvmNetwork({ network: evmChain().network, nodeUrl: anvil.url })
    const keeper = createKeeper({ node })
    const killedAfter = (count: number): Keeper => ({
      ...keeper,
      // The first calls really reach the chain before the error, as with a process that dies
      // between two calls.
      send: async (calls, options) => {
        await keeper.send(calls.slice(0, count), options)
        throw new Error('Killed')
      },
    })
    const begin = (acting: Keeper) => raiseExchange({ node, keeper: acting })

    // In the midst of the contracts, of the rights, of a pool, and before the first trades.
    for (const count of [4, deployments.length - 4 + 1, 4, 100, 1]) {
      // Each run goes on from the last: four contracts, then the others and the first right, then
      // the second right and three calls for a pool. 100 covers the rest of the filling, so the
      // last run has only trades to send and gets one through.
      await expect(begin(killedAfter(count))).rejects.toThrow('Killed')
    }
    await begin(keeper)
    const [block, reserves] = await Promise.all([node.getBlockNumber(), readReserves({ node })])
    await begin(keeper)
    expect(await node.getBlockNumber()).toBe(block)
    expect([...reserves.values()].flatMap((amounts) => [...amounts.values()])).not.toContain(0n)

    node.destroy()
    await anvil.stop()
    await rm(stateDir, { recursive: true })
  },
)
