/*
 * Runs the exchange on a test chain and follows money through it with the public client library. A
 * transfer to the vault becomes a balance, the largest possible buy becomes a position, and sales
 * of coins on the chain press the price until the position is liquidated. The client's transport
 * calls runPerps directly, without HTTP. The steps build on each other, and after changes on the
 * chain the test calls perps.look before it checks the result.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { ExchangeClient, InfoClient } from '@nktkas/hyperliquid'
import { Interface, MaxUint256, parseEther } from 'ethers'
import { expect, it } from 'vitest'
import { startExchange } from '../../../tests/support/startExchange'
import { perpsVaultAddress } from '../../chains/evm/createPerpsVault'
import { evmChain } from '../../chains/evm/evmChain'
import { routerInterface } from '../../chains/evm/exchange/interfaces'
import { places } from '../../chains/evm/exchange/places'
import { gatherChains } from '../../chains/gatherChains'
import { createStore } from '../../store/createStore'
import { describePerpConfig } from './perpConfig'
import { runPerps } from './runPerps'

const dollars = new Interface(['function transfer(address to, uint256 amount)'])

it('follows the test chain: dollars come in, a swap moves the price, and a position ends where it was told', async () => {
  const stateDir = await mkdtemp(join(tmpdir(), 'perps-'))
  const { node, createTrader, stop } = await startExchange({ stateDir })
  const chains = gatherChains({
    chains: [evmChain({ nodeUrl: node._getConnection().url, hasExchange: true, hasPerps: true })],
    stateDir,
  })
  const store = createStore({ stateDir: join(stateDir, 'perps') })
  // Asked first, before anything stands on the chain.
  const { depositTokenConfig } = await describePerpConfig(chains.list[0], { chains: chains.list })
  const perps = await runPerps({ served: chains.list[0], openStore: store.open, now: Date.now })
  try {
    expect(depositTokenConfig?.[0]?.tokens.map(({ symbol }) => symbol)).toEqual(['ETH', 'tUSD', 'tGOLD'])
    const transport = {
      isTestnet: true,
      request: async <Answer>(way: string, payload: unknown): Promise<Answer> => {
        // Message and answer both pass through JSON as they would on the wire, so fields that are
        // undefined vanish before the other side reads them.
        const message = JSON.parse(JSON.stringify(payload))
        const answer = await (way === 'info' ? perps.info(message) : perps.exchange(message))
        return JSON.parse(JSON.stringify(answer))
      },
    }
    const info = new InfoClient({ transport })
    const trader = await createTrader('100000')
    const user = trader.wallet.address
    // Accepts any proceeds and has an endless deadline, so neither a fallen price nor the clock
    // makes the router turn a sale down.
    const sellCoins = (coins: string) =>
      trader.send({
        to: places.harbour.router,
        value: parseEther(coins),
        data: routerInterface.encodeFunctionData('swapExactETHForTokens', [
          0,
          [places.wrappedCoin, places.dollar],
          user,
          MaxUint256,
        ]),
      })
    await sellCoins('1')
    const data = dollars.encodeFunctionData('transfer', [perpsVaultAddress, parseEther('100')])
    // The amount is written with 18 decimals, and the account has to show it as 100 whole dollars.
    await trader.send({ to: places.dollar, data })
    await perps.look()
    expect((await info.clearinghouseState({ user })).withdrawable).toBe('100')

    const client = new ExchangeClient({ transport, wallet: trader.wallet })
    const { maxTradeSzs, markPx } = await info.activeAssetData({ user, coin: 'ETH' })
    // The order must be filled at once or lapse, so its limit lies well above the asks, which
    // quoteMarket places up to 2% over the mark. A mark of 2000 gives a limit of 2160.
    const limit = String(Math.round(Number(markPx) * 1.08))
    const buy = {
      a: 0,
      b: true,
      p: limit,
      s: maxTradeSzs[0],
      r: false,
      t: { limit: { tif: 'Ioc' as const } },
    }
    await client.order({ orders: [buy] })
    const [held] = (await info.clearinghouseState({ user })).assetPositions
    // Without a position this is NaN, and the comparison below fails.
    const end = Number(held?.position.liquidationPx)
    expect(end).toBeLessThan(Number(markPx))

    let last = Number(markPx)
    // Each round sells two more coins. The position has to stand as long as the mark is at or
    // above the liquidation price and be gone in the first round below it, which also ends the
    // loop.
    while (last >= end) {
      await sellCoins('2')
      await perps.look()
      const { markPx: next } = await info.activeAssetData({ user, coin: 'ETH' })
      expect((await info.clearinghouseState({ user })).assetPositions).toHaveLength(
        Number(next) < end ? 0 : 1,
      )
      last = Number(next)
    }
    const [fill] = await info.userFills({ user })
    expect(fill?.liquidation).toBeDefined()
    // Two digits allow a difference of less than 0.005, so the fill may lie up to half a percent
    // from the price foretold.
    expect(Number(fill?.px) / end).toBeCloseTo(1, 2)
    const [candle] = await info.candleSnapshot({ coin: 'ETH', interval: '1d', startTime: Date.now() })
    // The forced sale has to be the day's lowest trade, equal to the last digit.
    expect(candle?.l).toBe(fill?.px)
  } finally {
    // The exchange uses both chain and store, so it ends before them. The directory goes last,
    // when nothing writes to it any more.
    await perps.stop()
    await chains.stop()
    await store.stop()
    await stop()
    await rm(stateDir, { recursive: true })
  }
})
