/*
 * Runs the market calls against a live exchange on a test node, and compares the answers with the
 * chain's own events and with each other. One exchange and one trader serve the whole run, and the
 * setup trades over a span of months so that each candle length has something to show. The tests
 * depend on their order: the counts of the last day hold before later tests trade more.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { createRequire } from 'node:module'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import BigNumber from 'bignumber.js'
import { ContractFactory, Interface, MaxUint256, parseEther, toQuantity } from 'ethers'
import { afterAll, beforeAll, expect, it } from 'vitest'
import type { MarketCandle } from '@shared/types/marketToken'
import { startExchange } from '../../../tests/support/startExchange'
import type { Trader } from '../../../tests/support/startExchange'
import { places } from '../../chains/evm/exchange/places'

const networkId = 'evm--31337'
const { wrappedCoin, dollar, gold, harbour, meadow } = places
const hour = 3600
const day = 24 * hour

const router = new Interface([
  'function swapExactETHForTokens(uint256 least, address[] path, address to, uint256 deadline) payable',
  'function swapExactTokensForETH(uint256 amount, uint256 least, address[] path, address to, uint256 deadline)',
])
const token = new Interface([
  'function approve(address spender, uint256 amount)',
  'function deposit() payable',
])
const pair = new Interface([
  'event Sync(uint112 reserve0, uint112 reserve1)',
  'event Swap(address indexed sender, uint256 in0, uint256 in1, uint256 out0, uint256 out1, address indexed to)',
])

/**
 * Set in `beforeAll` and shared by the tests, so what one test trades is seen by those after it.
 */
let stateDir: string
let exchange: Awaited<ReturnType<typeof startExchange>>
let trader: Trader

/**
 * The time of the chain, which runs far ahead of the host's clock after the jumps that `trade`
 * makes.
 */
const readTime = async () => (await exchange.node.getBlock('latest'))?.timestamp ?? 0

/** Buys gold, or sells it, some time after the block before. */
const trade = async ({
  isBuy = true,
  after = 1,
  amount = '1',
  place = harbour.router,
}: {
  isBuy?: boolean
  after?: number
  amount?: string
  place?: string
}) => {
  // Gold is bought by way of the dollar token, so a buy changes two pools; a sale walks the same
  // path backwards.
  const path = [wrappedCoin, dollar, gold]
  // Sets the time of the block that will hold the trade, so that its age is exact and nobody has
  // to wait.
  await exchange.node.send('evm_setNextBlockTimestamp', [(await readTime()) + after])
  // The largest number as deadline, since the chain's time leaps by weeks. With 0 as the least
  // amount, no price makes the swap fail.
  const ending = [trader.address, MaxUint256]
  return isBuy
    ? trader.send({
        to: place,
        value: parseEther(amount),
        data: router.encodeFunctionData('swapExactETHForTokens', [0, path, ...ending]),
      })
    : trader.send({
        to: place,
        data: router.encodeFunctionData('swapExactTokensForETH', [
          parseEther(amount),
          0,
          path.toReversed(),
          ...ending,
        ]),
      })
}

/**
 * Throws on null, so that tests can read fields without a check.
 */
const readDetail = async (tokenAddress: string) => {
  const found = await exchange.ask('fetchMarketTokenDetail', { networkId, tokenAddress })
  if (!found) throw new Error('No such token')
  return found
}

beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'market-'))
  exchange = await startExchange({ stateDir })
  // Answers once the exchange stands.
  const { networkList } = await exchange.ask('fetchMarketBasicConfig', { configVersion: 2 })
  expect(networkList).toMatchObject([{ networkId }])
  trader = await exchange.createTrader('1000')
  // A router takes the gold from the trader when it is sold, which needs an allowance for each of
  // the two. Buys are paid in coins and need none.
  for (const spender of [harbour.router, meadow.router]) {
    await trader.send({ to: gold, data: token.encodeFunctionData('approve', [spender, MaxUint256]) })
  }
  // Over months, weeks, days, hours and minutes, in one pool and the other.
  await trade({ amount: '10' })
  await trade({ after: 40 * day, amount: '20' })
  await trade({ after: 9 * day, amount: '30', isBuy: false })
  await trade({ after: 30 * hour, place: meadow.router })
  await trade({ after: 2 * hour, amount: '50' })
  await trade({ after: 20 * 60, amount: '100', isBuy: false })
  await trade({ after: 70, amount: '5', isBuy: false, place: meadow.router })
  await trade({ after: 10 })
})
afterAll(async () => {
  await exchange.stop()
  await rm(stateDir, { recursive: true })
})

/** From the events of the pools that have gold, where Harbour's is the deeper one. */
const addUpCandles = async (startOf: (time: Date) => number): Promise<MarketCandle[]> => {
  const pools = [harbour.goldPool, meadow.goldPool]
  const logs = await exchange.node.getLogs({ fromBlock: 0, address: pools })
  // A pair keeps its two tokens sorted by address, so the lower one is token 0. Reserves and
  // amounts follow that order.
  const goldPlace = gold < dollar ? 0 : 1
  // Carried from log to log, as each trade needs the price on both sides of it.
  let [before, price] = [new BigNumber(0), new BigNumber(0)]
  const candles = new Map<number, { prices: BigNumber[]; amount: BigNumber }>()
  for (const log of logs) {
    const event = pair.parseLog(log)
    // Logs may spell the address in mixed case, while the known one is compared in lower case.
    const isDeep = log.address.toLowerCase() === harbour.goldPool
    if (event?.name === 'Sync') {
      // A pair emits Sync ahead of the Swap it belongs to. When the Swap is read, `before` and
      // `price` are therefore the prices on either side of that trade. A Sync of the shallower
      // pool leaves `price` as it is, so both are then equal.
      before = price
      const [golds, dollars] = goldPlace === 0 ? event.args : event.args.toReversed()
      if (isDeep) price = new BigNumber(String(dollars)).div(String(golds))
    } else if (event?.name === 'Swap') {
      const block = await exchange.node.getBlock(log.blockNumber)
      // `startOf` takes and returns milliseconds, while candles are keyed in seconds.
      const start = startOf(new Date((block?.timestamp ?? 0) * 1000)) / 1000
      const candle = candles.get(start) ?? { prices: [], amount: new BigNumber(0) }
      // Gold either enters or leaves the pool in these swaps, so one of the two is 0 and the sum
      // is the amount moved.
      const moved = event.args[`in${goldPlace}`] + event.args[`out${goldPlace}`]
      candles.set(start, {
        prices: [...candle.prices, before, price],
        amount: candle.amount.plus(String(moved)),
      })
    }
  }
  // Trades that move the price from 10 to 12 and then to 11 leave [10, 12, 12, 11]: open 10, high
  // 12, low 10, close 11. The map keeps the order of insertion, which is that of the logs.
  return [...candles].map(([t, { prices, amount }]) => ({
    t,
    o: prices[0]?.toFixed() ?? '',
    h: BigNumber.max(...prices).toFixed(),
    l: BigNumber.min(...prices).toFixed(),
    c: prices.at(-1)?.toFixed() ?? '',
    v: amount.shiftedBy(-18).toFixed(),
  }))
}

const inUtc = (time: Date, ...rest: number[]) => {
  // The first of these is added to the year of `time`, while the others stand for themselves.
  // `Date.UTC` carries over what is out of range, so day -2 lands in the month before.
  const [year = 0, month = 0, date = 1, hours = 0, minutes = 0] = rest
  return Date.UTC(time.getUTCFullYear() + year, month, date, hours, minutes)
}

// Each row has a rule for where a candle starts, in UTC. Weeks start on Monday: (day + 6) % 7 goes
// back 0 days from a Monday, 2 from a Wednesday and 6 from a Sunday.
it.each([
  ['1m', (time: Date) => Math.floor(time.getTime() / 60_000) * 60_000],
  ['15m', (time: Date) => Math.floor(time.getTime() / 900_000) * 900_000],
  ['4H', (time: Date) => Math.floor(time.getTime() / 14_400_000) * 14_400_000],
  ['1D', (time: Date) => inUtc(time, 0, time.getUTCMonth(), time.getUTCDate())],
  [
    '1W',
    (time: Date) => inUtc(time, 0, time.getUTCMonth(), time.getUTCDate() - ((time.getUTCDay() + 6) % 7)),
  ],
  ['1M', (time: Date) => inUtc(time, 0, time.getUTCMonth())],
])("candles of %s are what the pools' own events add up to", async (interval, startOf) => {
  const timeTo = await readTime()
  const place = { networkId, tokenAddress: gold, timeFrom: 0, timeTo }
  const { points } = await exchange.ask('fetchMarketTokenKline', { ...place, interval })
  // Spans without a trade have no candle on the expected side, so the answer must not fill them in
  // either.
  expect(points).toEqual(await addUpCandles(startOf))
  expect(points.at(-1)?.c).toBe((await readDetail(gold)).price)
})

it('tells of the last day what was traded then, and the wallet of the same change', async () => {
  const detail = await readDetail(gold)
  // The last five trades of the setup lie within 2 h + 20 min + 70 s + 10 s = 8480 seconds: buys
  // of 1, 50 and 1, and sales of 100 and 5. The sale before them is 30 hours older and falls out
  // of the day.
  expect(detail).toMatchObject({ trade24hCount: 5, buy24hCount: 3, sell24hCount: 2, uniqueWallet24h: 1 })
  // With candles of one second, the first one opens at the price from just before the day's first
  // trade, which is what the change is measured from.
  const { points } = await exchange.ask('fetchMarketTokenKline', {
    networkId,
    tokenAddress: gold,
    interval: '1s',
    timeFrom: (await readTime()) - day,
    timeTo: await readTime(),
  })
  const change = new BigNumber(detail.price ?? 0)
    .div(points[0]?.o ?? 0)
    .minus(1)
    .times(100)
  // The service rounds to four decimals, so the two are compared to three.
  expect(Number(detail.priceChange24hPercent)).toBeCloseTo(change.toNumber(), 3)
  // Without a real change, two zeros would agree and prove nothing.
  expect(change.toNumber()).not.toBe(0)

  const { tokens } = await exchange.ask('fetchTokenList', { networkId, accountAddress: trader.address })
  const row = tokens.data.find(({ address }) => address === gold)
  expect(tokens.map[row?.$key ?? '']?.price24h).toBe(Number(detail.priceChange24hPercent))
})

it('names trades by their senders, page by page, and forgets those of blocks that were taken back', async () => {
  const ask = (rest: { cursor?: string; limit?: number }) =>
    exchange.ask('fetchMarketTokenTransactions', { networkId, tokenAddress: gold, ...rest })
  // Taken before the trade, so that going back to it removes that trade's block.
  const snapshot = await exchange.node.send('evm_snapshot', [])
  const { hash } = await trade({ amount: '3' })
  const first = await ask({ limit: 2 })
  // The trader paid in coins, but the trade is told as the gold pool saw it, from dollars to gold.
  // Its owner is the sender and not the router.
  expect(first.list[0]).toMatchObject({
    hash,
    type: 'buy',
    owner: trader.address,
    from: { symbol: 'tUSD', address: dollar },
    to: { symbol: 'tGOLD', address: gold },
  })
  const all = await ask({})
  const second = await ask({ limit: 2, cursor: first.next })
  // Two pages of two must join without a gap or a repeat.
  expect([...first.list, ...second.list]).toEqual(all.list.slice(0, 4))

  // The buy vanishes with its block and a sale takes its place.
  await exchange.node.send('evm_revert', [snapshot])
  await trade({ isBuy: false, amount: '3' })
  const later = await ask({})
  // Everything below the newest trade must be the same as before, and the buy must not linger.
  expect(later.list.slice(1)).toEqual(all.list.slice(1))
  expect(later.list[0]).toMatchObject({ type: 'sell', from: { amount: '3' } })
})

it('has the same figures in lists, searches and charts, and by the ids of coins', async () => {
  const detail = await readDetail(gold)
  const { list } = await exchange.ask('fetchMarketTokenList', { networkId, sortBy: 'liquidity' })
  // Largest liquidity first, as no `sortType` is given.
  expect(list.map(({ symbol }) => symbol)).toEqual(['tUSD', 'ETH', 'WETH', 'tGOLD', 'tEUR'])
  // The time of the update is let off, since the two answers were made at different moments.
  expect(list.at(3)).toEqual({ ...detail, lastUpdated: expect.any(Number) })
  // The blank and the capitals check that a search trims and ignores case.
  expect(await exchange.ask('searchMarketTokens', { keywords: ' TGOLD' })).toMatchObject([{ address: gold }])

  const [category] = await exchange.ask('fetchMarketCategories', {})
  const [coin] = await exchange.ask('searchMarketCoins', { keywords: gold })
  const id = coin?.coingeckoId ?? ''
  expect(category?.coingeckoIds).toContain(id)
  const ids = encodeURIComponent([id, 'unknown'].join(','))
  const coins = await exchange.ask('fetchMarketCoins', { category: '', sparkline: true, ids })
  // The lists must be equally long to match, so the unknown id has to be left out.
  expect(coins).toMatchObject([{ coingeckoId: id, price: detail.price }])
  const { detailPlatforms } = await exchange.ask('fetchMarketCoinDetail', { id, explorer_platforms: true })
  expect(detailPlatforms[networkId]).toMatchObject({ tokenAddress: gold, isNative: false })
  const week = await exchange.ask('fetchMarketCoinChart', { id, days: '7' })
  expect([coins[0]?.sparkline?.at(-1), week.at(-1)?.[1]]).toEqual([
    Number(detail.price),
    Number(detail.price),
  ])
  const pools = await exchange.ask('fetchMarketPools', { query: gold, network: networkId })
  // What the pools hold must add up to the liquidity that the token itself is shown with.
  expect(BigNumber.sum(...pools.map(({ liquidity }) => liquidity)).toFixed()).toBe(detail.liquidity)
})

it('finds who holds a token, wrapped coins included, and what an account has of it', async () => {
  // The usual contract for wrapped coins emits Deposit and no Transfer here, so a holder can be
  // missed if transfers are all that is counted.
  await trader.send({
    to: wrappedCoin,
    value: parseEther('2'),
    data: token.encodeFunctionData('deposit'),
  })
  const place = { networkId, tokenAddress: wrappedCoin }
  const { list } = await exchange.ask('fetchMarketTokenHolders', place)
  const own = list.find(({ accountAddress }) => accountAddress === trader.address)
  const { list: positions } = await exchange.ask('fetchMarketAccountPortfolio', {
    ...place,
    accountAddress: trader.address,
  })
  expect(own?.amount).toBe('2')
  // The value must match that of the holder list, though another call worked it out.
  expect(positions).toEqual([{ tokenAddress: wrappedCoin, amount: '2', totalPrice: own?.fiatValue }])
})

it('tells apart what can be sold again, what costs a part, and what is stuck', async () => {
  // The contracts come as JSON from packages, which `require` loads from within an ES module.
  const load = createRequire(import.meta.url)
  const signer = trader.wallet
  const deploy = async (file: string, ...values: unknown[]) => {
    const { abi, bytecode } = load(file)
    const contract = await new ContractFactory(abi, bytecode, signer).deploy(...values)
    await contract.waitForDeployment()
    return contract
  }
  const deflating = await deploy('@uniswap/v2-periphery/build/DeflatingERC20.json', parseEther('1000'))
  const presets = '@openzeppelin/contracts/build/contracts/ERC20PresetMinterPauser.json'
  const paused = await deploy(presets, 'Paused', 'PSD')
  const calls = new Interface(['function mint(address to, uint256 amount)', 'function pause()'])
  const to = String(paused.target)
  // Minted before the pause, because a paused token of this kind refuses to mint as well. The
  // deployer has both roles, so the trader may do this.
  await trader.send({ to, data: calls.encodeFunctionData('mint', [trader.address, toQuantity(1000)]) })
  await trader.send({ to, data: calls.encodeFunctionData('pause') })

  // In lower case, as the answer is looked up by these same strings below.
  const asked = [gold, String(deflating.target), to].map((address) => address.toLowerCase())
  const found = await exchange.ask('fetchMarketTokenSecurity', {
    tokenAddressList: asked.map((contractAddress) => ({ contractAddress, chainId: networkId })),
  })
  const riskTypes = asked.map((address) => Object.values(found[address] ?? {}).map((item) => item.riskType))
  // One entry per finding, the sale first. The paused token has a single one: its transfer fails,
  // so there is no tax to tell of.
  expect(riskTypes).toEqual([['safe', 'safe'], ['safe', 'caution'], ['risk']])
  expect(found[asked[1] ?? '']?.transferTax?.value).toBe('1%')
})
