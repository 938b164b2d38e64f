/*
 * Plays whole trades against one running exchange and compares what it promised with what the
 * chain then shows. The exchange and its folder are set up once and shared by the tests, while the
 * traders are made anew, so balances start fresh but pool prices carry over from trade to trade.
 * For this reason swapped amounts are compared with a quote taken just before, not with fixed
 * numbers. The helpers build on each other: a wish is the bare request, a quote picks one
 * provider's offer for it, and a swap sends the approval and the built call.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Interface, formatUnits, parseUnits } from 'ethers'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { EProtocolOfExchange, ESwapQuoteKind, ESwapTxHistoryStatus } from '@shared/enums/swap'
import { startExchange } from '../../../../tests/support/startExchange'
import type { Trader } from '../../../../tests/support/startExchange'
import { places } from './places'

const networkId = 'evm--31337'
const tokens = new Interface([
  'function approve(address spender, uint256 amount)',
  'function transfer(address to, uint256 amount)',
])
let stateDir: string
/**
 * Set before the first test and read by the helpers below, so they can't be called while the file
 * is still loading.
 */
let exchange: Awaited<ReturnType<typeof startExchange>>

beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'exchange-'))
  exchange = await startExchange({ stateDir })
})
afterAll(async () => {
  // Stops before its folder goes, since the exchange was started with that folder for its state.
  await exchange.stop()
  await rm(stateDir, { recursive: true })
})

/**
 * The amount is what the trader gives, as the kind is a sale. The price may slip by half a
 * percent; the test with the moved price relies on a trade that exceeds this.
 */
const wish = ({
  from,
  to,
  amount,
  trader,
}: {
  from: string
  to: string
  amount: string
  trader: Trader
}) => ({
  fromTokenAddress: from,
  toTokenAddress: to,
  fromTokenAmount: amount,
  fromNetworkId: networkId,
  toNetworkId: networkId,
  protocol: EProtocolOfExchange.SWAP,
  userAddress: trader.address,
  receivingAddress: trader.address,
  slippagePercentage: 0.5,
  kind: ESwapQuoteKind.SELL,
})

/**
 * Asks the exchange and turns its decimal text back into the smallest units, so that digits can be
 * compared exactly. The conversion assumes 18 decimals, which holds for the coin, tUSD, tGOLD and
 * WETH but not for tEUR with its 6.
 */
const readBalance = async ({ token, trader }: { token: string; trader: Trader }) => {
  const request = { protocol: EProtocolOfExchange.SWAP, networkId, contractAddress: token }
  const [found] = await exchange.ask('fetchSwapTokenDetail', { ...request, accountAddress: trader.address })
  return parseUnits(found?.balanceParsed ?? '')
}

const quote = async ({ provider, ...rest }: Parameters<typeof wish>[0] & { provider: string }) => {
  const quotes = await exchange.ask('fetchSwapQuotes', wish(rest))
  // Several providers may answer one wish. A missing one throws here with its name, instead of
  // failing later on an undefined offer.
  const found = quotes.find(({ info }) => info.provider === provider)
  if (!found) throw new Error(`${provider} has no answer`)
  return found
}

/** From the quote over the approval to the swap, as the wallet does it. Gives what the quote promised. */
const swap = async (request: Parameters<typeof quote>[0]) => {
  const { trader, from, provider } = request
  const offer = await quote(request)
  // The approval goes to the token's own contract and covers just the amount of the offer, so the
  // swap uses it up and a later one has to ask again.
  if (offer.allowanceResult) {
    const { allowanceTarget, amount } = offer.allowanceResult
    await trader.send({
      to: from,
      data: tokens.encodeFunctionData('approve', [allowanceTarget, parseUnits(amount)]),
    })
  }
  // Hands the context of the quote back, so the call is built for the terms that were offered.
  // Nobody trades in between, which is why the result must repeat the offer's amounts exactly.
  const { tx, result } = await exchange.ask('buildSwap', {
    ...wish(request),
    provider,
    quoteResultCtx: offer.quoteResultCtx,
  })
  if (typeof tx !== 'object') throw new Error('No call was built')
  expect(tx.to).toBe(offer.callTarget)
  expect(result).toMatchObject({
    fromAmount: offer.fromAmount,
    toAmount: offer.toAmount,
    minToAmount: offer.minToAmount,
  })
  // The fee is that of the swap alone; what the approval cost isn't in it.
  const { gasUsed, gasPrice } = await trader.send(tx)
  return { promised: parseUnits(offer.toAmount ?? ''), fee: gasUsed * gasPrice }
}

it.each(['Harbour', 'Meadow'])('gives through %s what was promised, to the last digit', async (provider) => {
  const trader = await exchange.createTrader()
  const { dollar, gold } = places
  // The amount uses the coin's 18 decimals in full, so rounding through a floating-point number
  // would show.
  const { promised } = await swap({ provider, trader, from: '', to: dollar, amount: '1.234567890123456789' })
  expect(await readBalance({ token: dollar, trader })).toBe(promised)

  const toGold = await swap({ provider, trader, from: dollar, to: gold, amount: '1000.5' })
  expect(await readBalance({ token: gold, trader })).toBe(toGold.promised)

  const before = await readBalance({ token: '', trader })
  // No gold was approved so far, so nothing has to be reset, although this token insists on it
  // otherwise.
  const approval = { allowanceTarget: expect.any(String), amount: formatUnits(toGold.promised) }
  expect(await quote({ provider, trader, from: gold, to: '', amount: approval.amount })).toMatchObject({
    allowanceResult: { ...approval, shouldResetApprove: false },
  })
  const back = await swap({ provider, trader, from: gold, to: '', amount: formatUnits(toGold.promised) })
  expect(await readBalance({ token: gold, trader })).toBe(0n)
  // The approval was paid for, too.
  const after = await readBalance({ token: '', trader })
  // Two transactions were paid for since the first reading, but only the swap's fee is known. The
  // bounds leave the approval a cost from nothing to just under two swap fees: with a fee of 10,
  // the balance must have grown by more than the promise less 30 and at most by the promise less
  // 10.
  expect(after).toBeLessThanOrEqual(before + back.promised - back.fee)
  expect(after).toBeGreaterThan(before + back.promised - 3n * back.fee)

  // A wallet that is restored elsewhere knows no more of them.
  const owner = { networkId, accountAddress: trader.address }
  const { data, tokens: prices } = await exchange.ask('fetchHistory', owner)
  // The trader also sent two approvals, so the swaps are picked out by their label. The three
  // prices belong to what was traded: coin, dollar and gold.
  expect(data.filter(({ label }) => label === 'Swap')).toHaveLength(3)
  expect(Object.values(prices).map(({ price }) => Number(price) > 0)).toEqual([true, true, true])
})

it('expects of a sale and its approval what they cost, also right after another trade', async () => {
  const trader = await exchange.createTrader()
  const { dollar } = places
  // Gives the trader dollars to sell, and is the trade right after which the estimate is made.
  await swap({ provider: 'Harbour', trader, from: '', to: dollar, amount: '1' })
  const sale = { provider: 'Harbour', trader, from: dollar, to: '', amount: '1000' }
  const { allowanceResult, quoteResultCtx } = await quote(sale)
  const spender = allowanceResult?.allowanceTarget
  const approval = { to: dollar, data: tokens.encodeFunctionData('approve', [spender, parseUnits('1000')]) }
  const { tx } = await exchange.ask('buildSwap', { ...wish(sale), provider: 'Harbour', quoteResultCtx })
  if (typeof tx !== 'object') throw new Error('No call was built')
  const from = trader.address
  const account = { networkId, accountAddress: from }
  // The approval isn't sent yet, so the sale would fail if it were estimated alone. It is passed
  // along as what comes first.
  const precedingTxs = [{ ...approval, from }]
  const fee = await exchange.ask('estimateFee', { ...account, encodedTx: { ...tx, from }, precedingTxs })
  // Moves the chain's clock on by a second, so the sale runs at a later time than the purchase.
  // The estimate was made before that and still has to name the gas exactly.
  await exchange.node.send('evm_increaseTime', [1])
  await trader.send(approval)
  const { gasUsed } = await trader.send(tx)
  expect(fee.gasEIP1559?.[0]?.gasLimitForDisplay).toBe(gasUsed.toString())
})

it('wraps coins, takes an old approval back first where a token needs it, and leaves out who is denied', async () => {
  const trader = await exchange.createTrader()
  const { wrappedCoin, gold, dollar } = places
  const wrapping = wish({ from: '', to: wrappedCoin, amount: '2', trader })
  const wrapped = await exchange.ask('fetchSwapQuotes', wrapping)
  // The list must have exactly this one entry: the markets add no offers of their own to a wrap.
  expect(wrapped).toMatchObject([
    { isWrapped: true, fromAmount: '2', toAmount: '2', callTarget: wrappedCoin },
  ])
  const { tx } = await exchange.ask('buildSwap', { ...wrapping, provider: wrapped[0]?.info.provider ?? '' })
  if (typeof tx !== 'object') throw new Error('No call was built')
  await trader.send(tx)
  expect(await readBalance({ token: wrappedCoin, trader })).toBe(parseUnits('2'))

  const { callTarget = '' } = await quote({ provider: 'Meadow', from: gold, to: dollar, amount: '3', trader })
  // Leaves an approval of 1, too small for the sale of 3. As gold refuses to change an approval
  // that isn't used up, the quote must ask for a reset first.
  await trader.send({ to: gold, data: tokens.encodeFunctionData('approve', [callTarget, parseUnits('1')]) })
  const denySingleSwapProvider = 'Harbour,Lantern'
  const selling = { ...wish({ from: gold, to: dollar, amount: '3', trader }), denySingleSwapProvider }
  const quotes = await exchange.ask('fetchSwapQuotes', selling)
  expect(quotes.map(({ info }) => info.provider)).toEqual(['Meadow'])
  expect(quotes[0]?.allowanceResult).toEqual({
    allowanceTarget: callTarget,
    amount: '3',
    shouldResetApprove: true,
  })
})

it('builds nothing that gives less than was agreed, and tells what arrived', async () => {
  const [trader, other] = [await exchange.createTrader(), await exchange.createTrader()]
  const request = { provider: 'Meadow', from: '', to: places.dollar, amount: '1', trader }
  const { quoteResultCtx } = await quote(request)
  // Another trader buys with ten times as much from the same provider, which makes dollars dearer.
  // The first quote now promises more than the slippage allows for, so building from it has to
  // fail, while a new quote for the same request works.
  await swap({ ...request, amount: '10', trader: other })
  const build = async (ctx: unknown) =>
    exchange.ask('buildSwap', { ...wish(request), provider: 'Meadow', quoteResultCtx: ctx })
  await expect(build(quoteResultCtx)).rejects.toThrow('The price has moved')

  const { tx, result } = await build((await quote(request)).quoteResultCtx)
  if (typeof tx !== 'object') throw new Error('No call was built')
  const { hash: txId } = await trader.send(tx)
  const question = { networkId, txId, toTokenAddress: places.dollar, receivedAddress: trader.address }
  expect(await exchange.ask('fetchSwapState', question)).toMatchObject({
    state: ESwapTxHistoryStatus.SUCCESS,
    dealReceiveAmount: result.toAmount,
  })
  // The trader holds less than 1,000 coins, so this is refused for want of funds, even though it
  // brings no quote along.
  await expect(
    exchange.ask('buildSwap', { ...wish({ ...request, amount: '1000' }), provider: 'Meadow' }),
  ).rejects.toThrow('less than 1,000 ETH')
})

it('prices the wallet’s own lists, too, in the currency of the page', async () => {
  const trader = await exchange.createTrader('10')
  await swap({ provider: 'Harbour', from: '', to: places.dollar, amount: '1', trader })
  const request = { networkId, accountAddress: trader.address }
  const { tokens: list } = await exchange.ask('fetchTokenList', request, 'eur')
  // The list keeps tokens and their prices apart; the shared key joins them into pairs of symbol
  // and price.
  const values = list.data.map(({ symbol, $key }) => [symbol, list.map[$key]])
  const market = { tokenAddress: '', networkId }
  const { price } = await exchange.ask('fetchLimitMarketPrice', market)
  // A dollar is 0.9 euros here, so the coin's price, which is asked for without a currency, has to
  // be multiplied by 0.9 as well.
  expect(Object.fromEntries(values)).toMatchObject({
    tUSD: { price: 0.9 },
    ETH: { price: Number(price) * 0.9 },
  })
  // Swapping one of the 10 coins keeps most of its value, so the total stays near that of 10
  // coins. A precision of -2 allows a difference of less than 50 (100 / 2), which leaves room for
  // gas and the cost of the trade.
  expect(Number(list.fiatValue)).toBeCloseTo(10 * Number(price) * 0.9, -2)
})
