/*
 * Runs a started exchange from end to end and prints what it answers and how long that takes.
 * Nothing is compared with expected values, so a test fails only when something throws or its 60
 * seconds run out. The first test measures quotes and tries odd input; the second follows a limit
 * order from signing until it is no longer open.
 */
import { it } from 'vitest'
import { mkdtemp } from 'node:fs/promises'
import { Interface, MaxUint256, parseUnits } from 'ethers'
import { startExchange } from '../tests/support/startExchange'
import { places } from './chains/evm/exchange/places'
const networkId = 'evm--31337'
it('x', async () => {
  const stateDir = await mkdtemp('/tmp/swaphost9/z')
  const x = await startExchange({ stateDir })
  const t = await x.createTrader()
  const base = { fromNetworkId: networkId, toNetworkId: networkId, protocol: 'SWAP' as any, userAddress: t.address, receivingAddress: t.address, slippagePercentage: 0.5 }
  const q = (o: any) => x.ask('fetchSwapQuotes', { ...base, kind: 'SELL', fromTokenAddress: '', toTokenAddress: places.gold, ...o })
  // Runs before the clock starts, so one-time costs of a first quote stay out of the averages.
  await q({ fromTokenAmount: '1' })
  for (const from of ['', places.dollar]) {
    const a = performance.now()
    for (let i = 0; i < 100; i++) await q({ fromTokenAddress: from, fromTokenAmount: '1' })
    const b = performance.now()
    const r = new Interface(['function getAmountsOut(uint256 a, address[] p) view returns (uint256[])'])
    // The yardstick: two router calls side by side in each round, over the same fixed route
    // whichever token is sold. Both totals are divided by 100, so 2500 ms are printed as 25 per
    // round.
    for (let i = 0; i < 100; i++) await Promise.all([places.harbour, places.meadow].map(({ router }) => x.node.call({ to: router, data: r.encodeFunctionData('getAmountsOut', [10n ** 18n, [places.wrappedCoin, places.dollar, places.gold]]) })))
    const c = performance.now()
    console.log('quote', (b - a) / 100, 'bare', (c - b) / 100)
  }
  console.log(JSON.stringify(await q({ kind: 'BUY', toTokenAmount: '5' })).slice(0, 3000))
  // A rejected request becomes a single entry with an error message, so one refused input doesn't
  // keep the following ones from being tried.
  const show = async (o: any) => console.log((await q(o).catch((e) => [{ errorMessage: 'THROWN ' + e.message }])).map((a: any) => a.errorMessage ?? a.toAmount))
  await show({ kind: 'BUY', toTokenAmount: '20000' })
  await show({ fromTokenAmount: '0' })
  // Less than the smallest unit of a coin with 18 decimals.
  await show({ fromTokenAmount: '0.000000000000000000001' })
  await show({ fromTokenAmount: '1e3' })
  await show({ fromTokenAmount: '' })
  await show({ fromTokenAmount: '1', toTokenAddress: '' })
  // Well formed as an address, but not taken from the exchange's list of places.
  await show({ fromTokenAmount: '1', toTokenAddress: '0x' + '1'.repeat(40) })
  await show({ fromTokenAmount: '1', toNetworkId: 'evm--1' })
  await show({ fromTokenAmount: '1', protocol: 'LIMIT' })
  for (const keywords of [undefined, 'gold', 'TUSD', places.gold, 'nix']) console.log(keywords, (await x.ask('fetchSwapTokens', { protocol: 'SWAP' as any, networkId: 'zodoradaz--0', limit: 50, skipReservationValue: true, keywords })).map((a) => a.symbol + a.price))
  // Embedded `data:` images are blanked to keep the printed text short.
  console.log(JSON.stringify(await x.ask('fetchSpeedSwapConfig', { networkId })).slice(0, 300), await x.ask('fetchSwapProviders', {}).then((p) => JSON.stringify(p).replace(/"data:[^"]*"/g, '""')))
  await x.stop()
}, 60000)
it('block time', async () => {
  const stateDir = await mkdtemp('/tmp/swaphost9/z')
  // Reused for three measurements; this first one covers the start, the trader and the building of
  // the swap.
  let t0 = performance.now()
  const x = await startExchange({ stateDir, blockTime: 3 })
  const t = await x.createTrader()
  const base = { fromNetworkId: networkId, toNetworkId: networkId, protocol: 'SWAP' as any, userAddress: t.address, receivingAddress: t.address, slippagePercentage: 0.5, kind: 'SELL' as any }
  // Swaps coins for the dollars that the limit orders below sell, so it has to be sent before
  // them.
  const b = await x.ask('buildSwap', { ...base, fromTokenAddress: '', toTokenAddress: places.dollar, fromTokenAmount: '2', provider: 'Meadow' })
  console.log('raised in', performance.now() - t0)
  await t.send(b.tx as any)
  // The unlimited allowance covers both orders.
  await t.send({ to: places.dollar, data: new Interface(['function approve(address,uint256)']).encodeFunctionData('approve', [places.relayer, MaxUint256]) })
  const [o] = await x.ask('fetchSwapQuotes', { ...base, protocol: 'LIMIT' as any, fromTokenAddress: places.dollar, toTokenAddress: '', fromTokenAmount: '2000' })
  const { domain, message } = o!.swapShouldSignedData!
  // The names, types and order of these fields are part of the EIP-712 hash, so changing one
  // changes what is signed.
  const types = { Order: Object.entries({ sellToken: 'address', buyToken: 'address', receiver: 'address', sellAmount: 'uint256', buyAmount: 'uint256', validTo: 'uint32', appData: 'bytes32', feeAmount: 'uint256', kind: 'string', partiallyFillable: 'bool', sellTokenBalance: 'string', buyTokenBalance: 'string' }).map(([name, type]) => ({ name, type })) }
  // Signs whatever message it is given, so the altered order below gets a signature of its own.
  const place = async (m: any) => x.ask('placeLimitOrder', { networkId, provider: 'Lantern', userAddress: t.address, order: m, signature: await t.wallet.signTypedData(domain, types, m), signingScheme: 'eip712' })
  await place(message)
  t0 = performance.now()
  // Asks again 200 ms after each answer, so the printed time can be late by about that much.
  for (;;) {
    const [l] = await x.ask('fetchLimitOrders', { accounts: [{ networkId, address: t.address }] })
    if (l!.status !== 'OPEN') { console.log(l!.status, performance.now() - t0, l!.executedBuyAmount, l!.toAmount); break }
    await new Promise((r) => setTimeout(r, 200))
  }
  // `parseUnits` assumes 18 decimals here, so this sells 100 × 10^18 units for at least one unit.
  await place({ ...message, sellAmount: parseUnits('100').toString(), buyAmount: '1' })
  // Leaves the new order a moment, so that stopping is timed with an order just placed.
  await new Promise((r) => setTimeout(r, 700))
  t0 = performance.now()
  await x.stop()
  console.log('stopped in', performance.now() - t0)
}, 60000)
