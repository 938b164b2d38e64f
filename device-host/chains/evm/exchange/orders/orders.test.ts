/*
 * Tests limit orders from quote to settlement on a running exchange. A trader sells ether for
 * dollars, approves the relayer, signs the order that a quote proposes and places it; sales by
 * others then move the pools until its price is there. The tests share one chain and one state
 * folder, so the pools start each test as the one before left them.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { Interface, MaxUint256, parseUnits } from 'ethers'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { EProtocolOfExchange, ESwapLimitOrderStatus, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapQuoteRequest } from '@shared/types/swapRequests'
import { startExchange } from '../../../../../tests/support/startExchange'
import type { Trader } from '../../../../../tests/support/startExchange'
import { places } from '../places'

const networkId = 'evm--31337'
const { OPEN, FULFILLED, CANCELLED } = ESwapLimitOrderStatus
const contracts = new Interface(['function approve(address spender, uint256 amount)'])
/**
 * The signature covers names, types and order of these fields. They must match the list in
 * orderForm, or another signer is recovered and the order is refused.
 */
const orderTypes = {
  Order: [
    ['sellToken', 'address'],
    ['buyToken', 'address'],
    ['receiver', 'address'],
    ['sellAmount', 'uint256'],
    ['buyAmount', 'uint256'],
    ['validTo', 'uint32'],
    ['appData', 'bytes32'],
    ['feeAmount', 'uint256'],
    ['kind', 'string'],
    ['partiallyFillable', 'bool'],
    ['sellTokenBalance', 'string'],
    ['buyTokenBalance', 'string'],
  ].map(([name = '', type = '']) => ({ name, type })),
}

/**
 * Outlives a single exchange: restart opens the next one on the same folder, where the orders are
 * stored.
 */
let stateDir: string
let exchange: Awaited<ReturnType<typeof startExchange>>

beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'orders-'))
  exchange = await startExchange({ stateDir })
})
// The exchange stops first, since its store is open in the folder until then.
afterAll(async () => {
  await exchange.stop()
  await rm(stateDir, { recursive: true })
})

const ofPair = (trader: Trader, from: string, to: string) => ({
  fromTokenAddress: from,
  toTokenAddress: to,
  fromNetworkId: networkId,
  toNetworkId: networkId,
  userAddress: trader.address,
  receivingAddress: trader.address,
  kind: ESwapQuoteKind.SELL,
})

/** Sells ether for dollars, at any price. */
const sell = async ({ trader, provider, ether }: { trader: Trader; provider: string; ether: string }) => {
  // A slippage of 100 brings the least amount down to zero, so the swap goes through however far
  // the pools have moved.
  const { tx } = await exchange.ask('buildSwap', {
    ...ofPair(trader, '', places.dollar),
    fromTokenAmount: ether,
    protocol: EProtocolOfExchange.SWAP,
    provider,
    slippagePercentage: 100,
  })
  if (typeof tx === 'object') await trader.send(tx)
}

/** Somebody with dollars that orders may take. */
const createBuyer = async () => {
  const buyer = await exchange.createTrader()
  // Harbour's pool starts with 2000 ether against 5,000,000 dollars, so ten ether bring a little
  // under 25,000, enough for the largest order here.
  await sell({ trader: buyer, provider: 'Harbour', ether: '10' })
  // The book fills no more than the smaller of balance and allowance. Without this approval an
  // order would stay open at any price.
  const data = contracts.encodeFunctionData('approve', [places.relayer, MaxUint256])
  await buyer.send({ to: places.dollar, data })
  return buyer
}

/**
 * The exchange writes the order and the wallet just signs it. A signer other than the trader
 * yields a signature that doesn't fit the named owner.
 */
const place = async ({
  trader,
  signer = trader,
  ...request
}: Partial<SwapQuoteRequest> & { trader: Trader; signer?: Trader }) => {
  // The request comes last, so its fields replace the defaults, which pay dollars for ether.
  const [quote] = await exchange.ask('fetchSwapQuotes', {
    ...ofPair(trader, places.dollar, ''),
    protocol: EProtocolOfExchange.LIMIT,
    ...request,
  })
  const { domain, message: order } = quote?.swapShouldSignedData ?? {}
  // A quote that was refused has nothing to sign; its own message then tells why the test failed.
  if (!domain || !order) throw new Error(quote?.errorMessage)
  const signature = await signer.wallet.signTypedData(domain, orderTypes, order)
  return exchange.ask('placeLimitOrder', {
    networkId,
    provider: 'Lantern',
    userAddress: trader.address,
    order,
    signature,
    signingScheme: 'eip712',
  })
}

const read = async ({ trader, orderId }: { trader: Trader; orderId: string }) => {
  const accounts = [{ networkId, address: trader.wallet.address }]
  const orders = await exchange.ask('fetchLimitOrders', { accounts })
  const order = orders.find((candidate) => candidate.orderId === orderId)
  if (!order) throw new Error('The order is gone')
  return order
}

/**
 * Orders are filled by the book's timer and not by a request, so the status is read again until it
 * fits, for ten seconds at most.
 */
const waitFor = (request: { trader: Trader; orderId: string }, status: ESwapLimitOrderStatus) =>
  vi.waitFor(async () => {
    const order = await read(request)
    expect(order.status).toBe(status)
    return order
  }, 10_000)

const restart = async () => {
  await exchange.stop()
  exchange = await startExchange({ stateDir })
}

it('fills an order once its price is there, also after a restart', async () => {
  const trader = await createBuyer()
  // At 0.00042 ether a dollar, 2400 dollars must bring 1.008 ether, which is about 2381 dollars an
  // ether. The pools start at 2500 and 2520, so the order has to wait.
  const request = { trader, fromTokenAmount: '2400', userMarketPriceRate: '0.00042' }
  const { orderId } = await place(request)
  // Read after the trader's last own transaction, so that no gas blurs the comparison at the end.
  const before = await exchange.node.getBalance(trader.address)
  await restart()
  expect(await read({ trader, orderId })).toMatchObject({ status: OPEN, executedSellAmount: '0' })

  // Fifty ether more in Meadow's 500 take its price from 2520 to about 2080 dollars, below the
  // order's 2381.
  await sell({ trader: await exchange.createTrader(), provider: 'Meadow', ether: '50' })
  const order = await waitFor({ trader, orderId }, FULFILLED)
  expect(order).toMatchObject({
    executedSellAmount: parseUnits('2400').toString(),
    toAmount: parseUnits('1.008').toString(),
  })
  expect(BigInt(order.executedBuyAmount)).toBeGreaterThanOrEqual(BigInt(order.toAmount))
  // The keeper sends the settlement and pays its gas, so the balance grows by exactly what the
  // order received.
  expect(await exchange.node.getBalance(trader.address)).toBe(before + BigInt(order.executedBuyAmount))
})

it('fills an order in parts, each at its price or a better one', async () => {
  const trader = await createBuyer()
  const terms = { ...ofPair(trader, places.dollar, ''), fromTokenAmount: '20000' }
  const [now] = await exchange.ask('fetchSwapQuotes', { ...terms, protocol: EProtocolOfExchange.LIMIT })
  // Asks for 2 percent more ether than the pools give now, so nothing is filled at once. A quote
  // of 8 ether would make 0.0004 × 1.02 = 0.000408 a dollar.
  const price = (Number(now?.toAmount) / 20_000) * 1.02
  const userMarketPriceRate = price.toFixed(12)
  const request = { trader, fromTokenAmount: '20000', userMarketPriceRate, limitPartiallyFillable: true }
  const { orderId } = await place(request)
  // Amounts this large lose digits as Number, hence the margin of one part in a billion.
  const isFair = ({ executedSellAmount, executedBuyAmount }: Awaited<ReturnType<typeof read>>) =>
    Number(executedBuyAmount) >= Number(executedSellAmount) * price * (1 - 1e-9)

  const seller = await exchange.createTrader('1000')
  const part = await vi.waitFor(
    async () => {
      // Each try sells two ether more, so the price creeps past the limit and the pools can fill a
      // part first. One large sale could fill the whole order at once.
      await sell({ trader: seller, provider: 'Meadow', ether: '2' })
      const order = await read({ trader, orderId })
      expect(order.executedSellAmount).not.toBe('0')
      return order
    },
    { timeout: 20_000, interval: 1000 },
  )
  expect(part.status).toBe(OPEN)
  expect(isFair(part)).toBe(true)

  await sell({ trader: seller, provider: 'Meadow', ether: '60' })
  const whole = await waitFor({ trader, orderId }, FULFILLED)
  expect(whole.executedSellAmount).toBe(parseUnits('20000').toString())
  expect(isFair(whole)).toBe(true)
})

it('has one approval cover all open orders', async () => {
  const trader = await createBuyer()
  const approve = async (amount: string) => {
    const data = contracts.encodeFunctionData('approve', [places.relayer, parseUnits(amount)])
    await trader.send({ to: places.dollar, data })
  }
  // This asks for an ether per 1000 dollars, far below the pools, so the order stays open and
  // keeps its claim on the allowance.
  const request = { trader, userMarketPriceRate: '0.001' }
  await approve('1000')
  await place({ ...request, fromTokenAmount: '1000' })
  const terms = { ...ofPair(trader, places.dollar, ''), protocol: EProtocolOfExchange.LIMIT }
  const askFor = async () =>
    (await exchange.ask('fetchSwapQuotes', { ...terms, fromTokenAmount: '200' }))[0]?.allowanceResult
  // The open order still takes 1000 and the new one would take 200, so the approval must be for
  // 1200.
  expect(await askFor()).toMatchObject({ amount: '1200' })
  await approve('1200')
  // An allowance of 1200 covers both, and the quote asks for no approval.
  await vi.waitFor(async () => expect(await askFor()).toBeUndefined())
})

it('lets only the owner place and cancel an order', async () => {
  const [trader, stranger] = [await createBuyer(), await exchange.createTrader()]
  const request = { trader, fromTokenAmount: '1000', userMarketPriceRate: '0.001' }
  await expect(place({ ...request, signer: stranger })).rejects.toThrow('not signed by its owner')

  const { orderId } = await place(request)
  const { domain } = await read({ trader, orderId })
  // The first trader signs and the second is named as owner, so the two can differ.
  const cancel = async ({ wallet }: Trader, { address }: Trader) => {
    const types = { OrderCancellations: [{ name: 'orderUids', type: 'bytes[]' }] }
    return exchange.ask('cancelLimitOrders', {
      networkId,
      orderIds: orderId,
      userAddress: address,
      provider: 'Lantern',
      signature: await wallet.signTypedData(domain, types, { orderUids: [orderId] }),
      signingScheme: 'eip712',
    })
  }
  await expect(cancel(stranger, trader)).rejects.toThrow('not signed by the owner')
  // Signer and owner agree here, but the book searches only that owner's orders and doesn't find
  // the trader's.
  await expect(cancel(stranger, stranger)).rejects.toThrow('There is no order')
  expect((await read({ trader, orderId })).status).toBe(OPEN)
  await cancel(trader, trader)
  expect((await read({ trader, orderId })).status).toBe(CANCELLED)
})
