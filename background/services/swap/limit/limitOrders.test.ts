/*
 * Plays limit orders through a whole background app: placing, following, cancelling, and judging
 * what became of them. Two mocked sources can contradict each other, the server's list and the
 * amount that the exchange's contract has traded, and many tests turn on which of them is
 * believed. Tests set `filled` or the server's answer, then move the fake clock or ask for a
 * fetch, and read the shown list from an atom that all apps here share. Orders placed through the
 * app are also kept on the device and judged there, while orders that come from the server alone
 * are shown as it tells them.
 */
import { AxiosError } from 'axios'
import { id, toBeHex, verifyTypedData, Wallet } from 'ethers'
import { afterEach, expect, it, onTestFinished, vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { inAppNotificationAtom } from '@background/states/atoms'
import {
  EProtocolOfExchange,
  ESwapLimitOrderStatus,
  ESwapQuoteKind,
  ESwapTxHistoryStatus,
} from '@shared/enums/swap'
import { KelvraError, KelvraServerApiError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { localSystemTime } from '@shared/request/localSystemTime'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { answerServerCalls } from '../../../testing/answerServerCalls'
import { createSwapToken } from '../../../testing/createSwapHistoryItem'
import { createTestBackground } from '../../../testing/createTestBackground'
import { judgeOrder } from './judgeOrder'

const { CANCELLED, EXPIRED, FULFILLED, OPEN, PARTIALLY_FILLED } = ESwapLimitOrderStatus
const networkId = 'evm--1'

/** What the exchange's contract has traded of each order. */
let filled = 0n

afterEach(() => {
  // The proxy mock reads this variable at the time of each call, so a value left over would fill
  // the next test's orders.
  filled = 0n
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Sells 1.5 WETH (18 decimals) for 3,000 USDC (6 decimals), a price of 2,000. The end lies far in
 * the past, which doesn't matter for orders that the server alone lists: those go by their status.
 */
const createOrder = (fields: Partial<SwapLimitOrder>): SwapLimitOrder => ({
  orderId: '0xab',
  status: OPEN,
  networkId,
  provider: 'one',
  payAddress: '0xpayer',
  receiveAddress: '0xpayer',
  kind: ESwapQuoteKind.SELL,
  fromTokenInfo: createSwapToken({ networkId, contractAddress: `0x${'a'.repeat(40)}`, symbol: 'WETH' }),
  toTokenInfo: createSwapToken({
    networkId,
    contractAddress: `0x${'b'.repeat(40)}`,
    symbol: 'USDC',
    decimals: 6,
  }),
  fromAmount: '1500000000000000000',
  toAmount: '3000000000',
  executedSellAmount: '0',
  executedBuyAmount: '0',
  partiallyFillable: false,
  createdAt: 1,
  expiredAt: 2,
  domain: { name: 'Settlement', version: 'v2', chainId: 1, verifyingContract: `0x${'9'.repeat(40)}` },
  ...fields,
})

/** An app whose server tells the orders of whoever asks. */
function startApp(stores?: Pick<BackgroundApi, 'simpleDb' | 'localDb'>) {
  // With the stores of an earlier app, this is a restart.
  const backgroundApi = stores ? new BackgroundApi(stores) : createTestBackground().backgroundApi
  const { serviceSwap, serviceAccountProfile, serviceApp } = backgroundApi
  // All tests share the list of orders, which it would go on writing to.
  onTestFinished(() => serviceSwap.forgetAccounts(['one', 'two']))
  // The first ten characters of the hash, "0x" and four bytes, are how a contract call names its
  // function. Calls for decimals get nothing, and other calls get `filled` as one 32-byte word.
  vi.spyOn(serviceAccountProfile, 'sendProxyRequest').mockImplementation(async (request) =>
    // Nobody tells the tokens' decimals.
    JSON.stringify(request).includes(id('decimals()').slice(0, 10)) ? [] : [toBeHex(filled, 32)],
  )
  const fetchLimitOrders = vi.fn(async (): Promise<SwapLimitOrder[]> => [])
  // The server's id is the signature, and so differs from the id that the device works out for
  // itself.
  const placeLimitOrder = vi.fn(async ({ signature }: { signature: string }) => ({ orderId: signature }))
  answerServerCalls(backgroundApi, {
    fetchLimitOrders,
    placeLimitOrder,
    // The server calls off any swap it is asked about. The test of an order at today's price
    // relies on it.
    fetchSwapState: () => ({ state: ESwapTxHistoryStatus.CANCELED }),
    cancelLimitOrders: async () => ({ success: true }),
  })
  const network = { networkId, name: '', symbol: '', shortcode: '', logoURI: '', supportLimit: true }
  vi.spyOn(serviceSwap, 'getCacheSwapSupportNetworks').mockResolvedValue([network])
  // The address is made from the account id, "one" giving "0xone", so that a test can read from a
  // request whose orders were asked for.
  vi.spyOn(serviceSwap, 'getSupportSwapAllAccounts').mockImplementation(
    async ({ indexedAccountId: accountId = 'none' }) => ({
      accountIdKey: accountId,
      swapSupportAccounts: [{ networkId, accountId, apiAddress: `0x${accountId}`, deriveType: 'default' }],
    }),
  )
  const showToast = vi.spyOn(serviceApp, 'showToast')
  return { backgroundApi, serviceSwap, fetchLimitOrders, placeLimitOrder, showToast }
}

/**
 * Reads the shared atom, whichever app wrote to it last.
 */
const readStatuses = async () =>
  (await inAppNotificationAtom.get()).swapLimitOrders.map(({ status }) => status)

const { domain, fromTokenInfo: fromToken, toTokenInfo: toToken } = createOrder({})
const address = `0x${'1'.repeat(40)}`
/**
 * The same trade as in `createOrder`. `validTo` is in seconds and lies decades ahead, so the order
 * doesn't run out unless a test moves the clock there.
 */
const placement: Parameters<BackgroundApi['serviceSwap']['placeLimitOrder']>[0] = {
  networkId,
  domain,
  fromToken,
  toToken,
  provider: 'one',
  userAddress: address,
  signature: 'filled',
  indexedAccountId: 'one',
  order: {
    sellToken: fromToken.contractAddress,
    buyToken: toToken.contractAddress,
    receiver: address,
    sellAmount: '1500000000000000000',
    buyAmount: '3000000000',
    validTo: 4_000_000_000,
    appData: `0x${'0'.repeat(64)}`,
    feeAmount: '0',
    kind: 'sell',
    partiallyFillable: false,
    sellTokenBalance: 'erc20',
    buyTokenBalance: 'erc20',
  },
}

it('looks for an order that was just placed, and follows it over a restart until it is filled', async () => {
  // The rounds of looking are spaced by timers, so the clock has to be faked before the app
  // starts.
  vi.useFakeTimers()
  const { backgroundApi, ...before } = startApp()
  const { orderId: placed } = await before.serviceSwap.placeLimitOrder(placement)
  // The server lists it late, and once it can't be asked.
  await vi.advanceTimersByTimeAsync(6000)
  // One failed round keeps the orders that are shown, and must not end the following.
  before.fetchLimitOrders.mockRejectedValueOnce(new Error('Lost'))
  // The first was signed here, the other two are known from the server alone. Three entries are
  // expected below, not four, so the id handed back is the one under which the device keeps the
  // order.
  const open = [placed, 'cancelled', 'expired'].map((orderId) => createOrder({ orderId }))
  before.fetchLimitOrders.mockResolvedValue(open)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await readStatuses()).toEqual([OPEN, OPEN, OPEN])
  // That one follows nothing any more.
  before.fetchLimitOrders.mockReturnValue(new Promise(() => undefined))
  // Lets the old app begin another round, which then hangs in the promise that never settles.
  await vi.advanceTimersByTimeAsync(6000)

  // Nobody asks this app for orders: it goes on because the stores remember whose orders were
  // still open.
  const after = startApp(backgroundApi)
  after.fetchLimitOrders.mockResolvedValue(open)
  await vi.advanceTimersByTimeAsync(10_000)
  // The full sell amount. Without it the order signed here would stay open, whatever the server
  // lists.
  filled = 1_500_000_000_000_000_000n
  after.fetchLimitOrders.mockResolvedValue([
    createOrder({
      orderId: placed,
      status: FULFILLED,
      executedSellAmount: '1500000000000000000',
      executedBuyAmount: '3000500000',
    }),
    createOrder({ orderId: 'cancelled', status: CANCELLED }),
    createOrder({ orderId: 'expired', status: EXPIRED }),
  ])
  await vi.advanceTimersByTimeAsync(60_000)
  // The price asks for 3,000 USDC at least; the server tells of 3,000.5, which is better and
  // therefore shown. The order that expired gives no message.
  expect(after.showToast.mock.calls).toMatchObject([
    [{ method: 'success', title: 'Limit order filled', message: '1.5 WETH → 3,000.5 USDC' }],
    [{ method: 'success', title: 'Limit order cancelled' }],
  ])
  // Once no order is open, the server must not be asked any more, so the count stays as it is.
  const asked = after.fetchLimitOrders.mock.calls.length
  await vi.advanceTimersByTimeAsync(60_000)
  expect(after.fetchLimitOrders).toHaveBeenCalledTimes(asked)

  // The chain takes back the block in which it was filled.
  filled = 0n
  after.fetchLimitOrders.mockResolvedValue(open)
  // Looking has stopped, so a fetch is asked for. The order was filled too recently to be marked
  // as over, which is why the contract is asked about it once more.
  await after.serviceSwap.swapLimitOrdersFetchLoop('one')
  expect(await readStatuses()).toEqual([OPEN, OPEN, OPEN])
})

it('goes on looking at an order in a state that this version doesn’t know', async () => {
  vi.useFakeTimers()
  const { serviceSwap, fetchLimitOrders } = startApp()
  // A status outside the known ends counts as open.
  fetchLimitOrders.mockResolvedValue([createOrder({ status: 'MATCHING' as ESwapLimitOrderStatus })])
  await serviceSwap.swapLimitOrdersFetchLoop('one')
  await vi.advanceTimersByTimeAsync(60_000)
  // This change is seen only if the app was still looking after the first minute.
  fetchLimitOrders.mockResolvedValue([createOrder({ status: FULFILLED })])
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await readStatuses()).toEqual([FULFILLED])
})

it('hands an order over again whose answer was lost, and shows one that may stand all the same', async () => {
  vi.useFakeTimers()
  const { serviceSwap, fetchLimitOrders, placeLimitOrder } = startApp()
  // Both errors leave open whether the server got the order: the connection broke off, or code 200
  // came with something other than an answer.
  const lost = new AxiosError('The connection broke off', AxiosError.ERR_NETWORK)
  const proxyPage = new KelvraServerApiError({ code: 200 })
  // Gives the outcome and the number of tries. The failures are used up first, after which the
  // mock answers as usual.
  const place = async (failures: Error[]) => {
    placeLimitOrder.mockClear()
    for (const failure of failures) placeLimitOrder.mockRejectedValueOnce(failure)
    // Caught before the clock moves, or the rejection would have no handler while the timers run.
    const placed = serviceSwap.placeLimitOrder(placement).catch(getErrorText)
    await vi.advanceTimersByTimeAsync(5000)
    return [await placed, placeLimitOrder.mock.calls.length]
  }
  const { orderId } = await serviceSwap.placeLimitOrder(placement)
  fetchLimitOrders.mockResolvedValue([createOrder({ orderId })])
  // Two lost answers and then a good one: three tries, and still the same id.
  expect(await place([lost, proxyPage])).toEqual([{ orderId }, 3])
  // A plain refusal isn't tried again. The text still warns, since a signed order that was handed
  // over before may be filled.
  expect(await place([new KelvraError('The order has run out')])).toEqual([
    expect.stringMatching(/may still be filled.*The order has run out/),
    1,
  ])
  // Shows another account, so that the assertions below can tell whether a failed placement brings
  // the first one back.
  await serviceSwap.swapLimitOrdersFetchLoop('two')
  // Three lost answers are the limit, after which the error reaches the user.
  expect(await place([lost, lost, lost])).toEqual([expect.stringContaining(getErrorText(lost)), 3])
  expect(fetchLimitOrders).toHaveBeenLastCalledWith({ accounts: [{ networkId, address: '0xone' }] })
  // One entry after all these placements: the message is the same, and with it the id.
  expect(await readStatuses()).toEqual([OPEN])
})

it('lists a token again that was hidden, once an order for it is placed', async () => {
  const { backgroundApi, serviceSwap } = startApp()
  const { serviceCustomToken } = backgroundApi
  const { contractAddress, ...rest } = toToken
  // A token of the wallet's list has its address under another name than a swap token, so it is
  // rebuilt here.
  const token = { ...rest, $key: '', address: contractAddress, riskLevel: 0 }
  vi.spyOn(serviceCustomToken, 'getHiddenTokens').mockResolvedValue([token])
  const addToken = vi.spyOn(serviceCustomToken, 'addToken').mockResolvedValue()
  await serviceSwap.placeLimitOrder({ ...placement, receivingAccountId: 'mine' })
  // Placing the order doesn't wait for the token to be added, hence the polling. The token goes to
  // the receiving account, not to the paying one.
  await expect.poll(() => addToken.mock.calls).toEqual([[{ accountId: 'mine', networkId, token }]])
})

it('tells the same order apart from another one, and from itself', async () => {
  const { serviceSwap } = startApp()
  await serviceSwap.placeLimitOrder(placement)
  const checkIsSame = (fields: Partial<typeof placement.order>) =>
    serviceSwap.hasSameOrder({ ...placement, order: { ...placement.order, ...fields } })
  // Other app data gives another id. Without it each question would be about the placed order
  // itself, which doesn't count as a second one.
  const appData = `0x${'1'.repeat(64)}`
  const found = await Promise.all([
    checkIsSame({ appData }),
    // The market has moved since.
    checkIsSame({ appData, buyAmount: '3010000000' }),
    checkIsSame({ appData, buyAmount: '3150000000' }),
    checkIsSame({ appData, sellAmount: '1600000000000000000' }),
    checkIsSame({}),
  ])
  // For 1.5 WETH, 3,010 instead of 3,000 USDC is 0.33 % off and within the 1 % allowed, while
  // 3,150 is 5 % off. Selling 1.6 WETH is another trade, and the last has the id of the order
  // itself.
  expect(found).toEqual([true, true, false, false, false])
})

it('believes the exchange’s contract and the owner, not the server, about an order that was signed here', async () => {
  vi.useFakeTimers()
  const { serviceSwap, fetchLimitOrders, showToast } = startApp()
  const { orderId } = await serviceSwap.placeLimitOrder(placement)
  // Changes what the server lists, and gives the app time for another round before reading.
  const listAs = async (...statuses: ESwapLimitOrderStatus[]) => {
    fetchLimitOrders.mockResolvedValue(statuses.map((status) => createOrder({ orderId, status })))
    await vi.advanceTimersByTimeAsync(6000)
    return readStatuses()
  }
  // Entries that can't be read are dropped, which leaves an empty list. That is an answer all the
  // same, so the order is noted as unlisted.
  fetchLimitOrders.mockResolvedValue(JSON.parse('[null, {}]'))
  await vi.advanceTimersByTimeAsync(6000)
  expect((await inAppNotificationAtom.get()).swapLimitOrders).toMatchObject([{ isUnlisted: true }])
  // The server's word alone doesn't cancel: the owner hasn't asked for the end yet.
  expect(await listAs(CANCELLED)).toEqual([OPEN])
  // Another device may have cancelled it: who waits for it reads that it may be in vain.
  expect((await inAppNotificationAtom.get()).swapLimitOrders).toMatchObject([{ isUnlisted: true }])
  // Neither a missing entry nor "filled" nor "expired" is believed, since the contract has traded
  // nothing and the order's time isn't up.
  for (const told of [[], [FULFILLED], [EXPIRED]]) expect(await listAs(...told)).toEqual([OPEN])
  expect(showToast).not.toHaveBeenCalled()

  const end = { networkId, provider: 'one', userAddress: address, signature: '', signingScheme: 'eip712' }
  // The provider's answer is noted with the order. From here on, a cancelled status from the
  // server counts.
  expect(await serviceSwap.cancelLimitOrder({ ...end, orderIds: [orderId] })).toBe(true)
  // Asking for the end isn't enough either, as long as the server lists the order as open.
  expect(await listAs(OPEN)).toEqual([OPEN])
  expect(await listAs(CANCELLED)).toEqual([CANCELLED])
  // The contract outranks a cancellation that was already shown: an order can be filled although
  // its end was asked for.
  filled = 1_500_000_000_000_000_000n
  await serviceSwap.swapLimitOrdersFetchLoop('one')
  expect(await readStatuses()).toEqual([FULFILLED])
})

// Minutes are counted from the order's end, and five of them are allowed for clocks that differ.
// At 2 minutes the order is over only if the server lists it as ended; being unlisted (null)
// doesn't confirm that. At 6 it is over regardless, and a single traded unit makes it partly
// filled. The highest 256-bit number marks an end by the owner, and is checked first because it
// also exceeds any order's amount.
it.each([
  ['minutes after its end, as the clock has it', { minutes: 2, listed: null, traded: 0n }, OPEN],
  ['after its end, which the server confirms', { minutes: 2, listed: EXPIRED, traded: 0n }, EXPIRED],
  ['long after its end', { minutes: 6, listed: null, traded: 0n }, EXPIRED],
  ['long after its end, filled in part', { minutes: 6, listed: null, traded: 1n }, PARTIALLY_FILLED],
  ['ended by its owner on the chain', { minutes: -9, listed: OPEN, traded: 2n ** 256n - 1n }, CANCELLED],
])('judges an order: %s', (_, { minutes, listed, traded }, status) => {
  // With the end at zero, `now` is simply the time since the end.
  const order = createOrder({ expiredAt: 0 })
  const judged = judgeOrder({
    signed: { order, owner: {}, isSwap: false },
    filled: traded,
    listed: listed && { ...order, status: listed },
    now: getTimeDurationMs({ minute: minutes }),
  })
  expect(judged.order.status).toBe(status)
})

it('calls no order over by a clock that is fast', async () => {
  vi.useFakeTimers()
  const { backgroundApi, serviceSwap } = startApp()
  const end = placement.order.validTo * 1000
  // Passes a server's time to the app, in the form of an HTTP date header.
  const tellTime = (time: number) =>
    localSystemTime.handleServerResponseDate({ headerDate: new Date(time).toUTCString() })
  await serviceSwap.placeLimitOrder(placement)
  // The device believes that the order ended two hours ago, while the server's time is still an
  // hour before the end. The earlier of the two has to count.
  vi.setSystemTime(end + getTimeDurationMs({ hour: 2 }))
  tellTime(end - getTimeDurationMs({ hour: 1 }))
  await serviceSwap.swapLimitOrdersFetchLoop('one')
  expect(await readStatuses()).toEqual([OPEN])
  // The order also has to count as open where an account is about to be removed.
  expect(await backgroundApi.serviceAccount.checkHasOpenOrder({ isAll: true })).toBe(true)
  // Now the server's time agrees with the device: two hours past the end, far more than the five
  // minutes of patience.
  tellTime(Date.now())
  await serviceSwap.swapLimitOrdersFetchLoop('one')
  expect(await readStatuses()).toEqual([EXPIRED])
})

it('waits for an order at today’s price that the server calls off, until the exchange’s contract has filled it', async () => {
  vi.useFakeTimers()
  const { backgroundApi, serviceSwap, placeLimitOrder } = startApp()
  const side = { accountInfo: { accountId: 'one', networkId }, amount: '1' }
  // The server refuses the order, but by then it is signed and kept on the device.
  placeLimitOrder.mockRejectedValueOnce(new Error('The provider refuses it'))
  const swapInfo = {
    protocol: EProtocolOfExchange.SWAP,
    sender: { ...side, token: fromToken },
    receiver: { ...side, token: toToken },
    accountAddress: address,
    receivingAddress: address,
    swapBuildResData: { result: { info: { provider: 'one', providerName: 'One' } } },
  }
  // Placing fails for the caller. With `swapInfo` given, the swap still has to show up in the
  // history.
  await expect(serviceSwap.placeLimitOrder({ ...placement, swapInfo })).rejects.toThrow()
  const readSwaps = async () => {
    await vi.advanceTimersByTimeAsync(30_000)
    return (await backgroundApi.simpleDb.swapHistory.getSwapHistoryList()).map(({ status }) => status)
  }
  // The server answers that the swap was cancelled, which isn't believed while the contract could
  // still fill the order.
  expect(await readSwaps()).toEqual([ESwapTxHistoryStatus.PENDING])
  // The contract's count alone turns the swap into a success.
  filled = 1_500_000_000_000_000_000n
  expect(await readSwaps()).toEqual([ESwapTxHistoryStatus.SUCCESS])
})

it('knows which account, wallet or app would leave an open order behind', async () => {
  const { backgroundApi, serviceSwap } = startApp()
  // The account id begins with its wallet's id, so leaving either the wallet or the account would
  // leave the order behind.
  await serviceSwap.placeLimitOrder({ ...placement, indexedAccountId: 'hd-1--0' })
  const { serviceAccount, simpleDb } = backgroundApi
  const check = () =>
    Promise.all(
      [
        { isAll: true },
        { walletId: 'hd-1' },
        { indexedAccountId: 'hd-1--0' },
        { walletId: 'hd-2' },
        { indexedAccountId: 'hd-1--1' },
      ].map((leaving) => serviceAccount.checkHasOpenOrder(leaving)),
    )
  // In the order of the questions: the whole app, the wallet and the account have it, another
  // wallet and a second account of the same wallet don't.
  expect(await check()).toEqual([true, true, true, false, false])
  const [order] = await simpleDb.signedOrders.getOrders()
  // Written straight to the store: an order that has ended holds nobody back.
  await simpleDb.signedOrders.updateOrder(order.orderId, { order: { ...order, status: CANCELLED } })
  expect(await check()).not.toContain(true)
})

it('shows nothing of the account that was looked at before', async () => {
  const { serviceSwap, fetchLimitOrders } = startApp()
  // Keeps the first answer back until the other account's orders are shown.
  let answerFirst: (orders: SwapLimitOrder[]) => void = () => undefined
  fetchLimitOrders.mockReturnValueOnce(new Promise((resolve) => (answerFirst = resolve)))
  const first = serviceSwap.swapLimitOrdersFetchLoop('one')
  // The first question must be out before the second account is asked for, or the promise held
  // back would go to the wrong one.
  await vi.waitFor(() => expect(fetchLimitOrders).toHaveBeenCalledTimes(1))
  fetchLimitOrders.mockResolvedValue([createOrder({ status: FULFILLED })])
  await serviceSwap.swapLimitOrdersFetchLoop('two')
  // The late answer brings an open order of the first account, which must neither be shown nor
  // start further rounds.
  answerFirst([createOrder({})])
  await first
  expect(await readStatuses()).toEqual([FULFILLED])
  // One request for each account: the first one's following ended when the second took over.
  expect(fetchLimitOrders.mock.calls).toEqual([
    [{ accounts: [{ networkId, address: '0xone' }] }],
    [{ accounts: [{ networkId, address: '0xtwo' }] }],
  ])
})

it('has nothing but the end of an order signed, for the network that it is on', async () => {
  const { backgroundApi, serviceSwap } = startApp()
  const owner = Wallet.createRandom()
  // A real key signs in place of the user, so that the signature can be checked below.
  vi.spyOn(backgroundApi.serviceSend, 'signMessage').mockImplementation(async ({ unsignedMessage }) => {
    const { domain, types, message } = JSON.parse(unsignedMessage?.message ?? '')
    // Ethers works out the domain's type itself, and refuses a second type that no other one
    // refers to.
    delete types.EIP712Domain
    return owner.signTypedData(domain, types, message)
  })
  const order = createOrder({ orderId: `0x${'ab'.repeat(56)}` })
  const { signature } = await serviceSwap.signLimitOrderCancellation({ accountId: 'one', order })
  // Spelled out here rather than taken from the app. The owner's address is recovered only if
  // exactly this message, with this one id, was signed.
  const types = { OrderCancellations: [{ name: 'orderUids', type: 'bytes[]' }] }
  expect(verifyTypedData(order.domain, types, { orderUids: [order.orderId] }, signature)).toBe(owner.address)

  // The domain names chain 137 while the order is on network 1, so signing has to be refused.
  const foreign = { ...order, domain: { ...order.domain, chainId: 137 } }
  await expect(serviceSwap.signLimitOrderCancellation({ accountId: 'one', order: foreign })).rejects.toThrow()
})
