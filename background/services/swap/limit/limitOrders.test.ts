import { AxiosError } from 'axios'
import { verifyTypedData, Wallet } from 'ethers'
import { afterEach, expect, it, vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { inAppNotificationAtom } from '@background/states/atoms'
import { ESwapLimitOrderStatus, ESwapQuoteKind } from '@shared/enums/swap'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { answerServerCalls } from '../../../testing/answerServerCalls'
import { createSwapToken } from '../../../testing/createSwapHistoryItem'
import { createTestBackground } from '../../../testing/createTestBackground'

const { CANCELLED, EXPIRED, FULFILLED, OPEN } = ESwapLimitOrderStatus
const networkId = 'evm--1'

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

const createOrder = (fields: Partial<SwapLimitOrder>): SwapLimitOrder => ({
  orderId: '0xab',
  status: OPEN,
  networkId,
  provider: 'one',
  payAddress: '0xpayer',
  receiveAddress: '0xpayer',
  kind: ESwapQuoteKind.SELL,
  fromTokenInfo: createSwapToken({ networkId, contractAddress: '0xa', symbol: 'WETH' }),
  toTokenInfo: createSwapToken({ networkId, contractAddress: '0xb', symbol: 'USDC', decimals: 6 }),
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
  const backgroundApi = stores ? new BackgroundApi(stores) : createTestBackground().backgroundApi
  const { serviceSwap, serviceApp } = backgroundApi
  const fetchLimitOrders = vi.fn(async (): Promise<SwapLimitOrder[]> => [])
  const placeLimitOrder = vi.fn(async ({ signature }: { signature: string }) => ({ orderId: signature }))
  answerServerCalls(backgroundApi, {
    fetchLimitOrders,
    placeLimitOrder,
  })
  const network = { networkId, name: '', symbol: '', shortcode: '', logoURI: '', supportLimit: true }
  vi.spyOn(serviceSwap, 'getCacheSwapSupportNetworks').mockResolvedValue([network])
  vi.spyOn(serviceSwap, 'getSupportSwapAllAccounts').mockImplementation(
    async ({ indexedAccountId: accountId = 'none' }) => ({
      accountIdKey: accountId,
      swapSupportAccounts: [{ networkId, accountId, apiAddress: `0x${accountId}`, deriveType: 'default' }],
    }),
  )
  const showToast = vi.spyOn(serviceApp, 'showToast')
  return { backgroundApi, serviceSwap, fetchLimitOrders, placeLimitOrder, showToast }
}

const readStatuses = async () =>
  (await inAppNotificationAtom.get()).swapLimitOrders.map(({ status }) => status)

const placement: Parameters<BackgroundApi['serviceSwap']['placeLimitOrder']>[0] = {
  networkId,
  provider: 'one',
  userAddress: '0xone',
  signature: 'filled',
  indexedAccountId: 'one',
  order: {
    sellToken: '0xa',
    buyToken: '0xb',
    receiver: '0xone',
    sellAmount: '1500000000000000000',
    buyAmount: '3000000000',
    validTo: 2,
    appData: '0x',
    feeAmount: '0',
    kind: 'sell',
    partiallyFillable: false,
    sellTokenBalance: 'erc20',
    buyTokenBalance: 'erc20',
  },
}

it('looks for an order that was just placed, and follows it over a restart until it is filled', async () => {
  vi.useFakeTimers()
  const { backgroundApi, ...before } = startApp()
  await before.serviceSwap.placeLimitOrder(placement)
  // The server lists it late, and once it can't be asked.
  await vi.advanceTimersByTimeAsync(6000)
  before.fetchLimitOrders.mockRejectedValueOnce(new Error('Lost'))
  const open = ['filled', 'cancelled', 'expired'].map((orderId) => createOrder({ orderId }))
  before.fetchLimitOrders.mockResolvedValue(open)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await readStatuses()).toEqual([OPEN, OPEN, OPEN])

  const after = startApp(backgroundApi)
  after.fetchLimitOrders.mockResolvedValue(open)
  await vi.advanceTimersByTimeAsync(10_000)
  after.fetchLimitOrders.mockResolvedValue([
    createOrder({
      orderId: 'filled',
      status: FULFILLED,
      executedSellAmount: '1500000000000000000',
      executedBuyAmount: '3000500000',
    }),
    createOrder({ orderId: 'cancelled', status: CANCELLED }),
    createOrder({ orderId: 'expired', status: EXPIRED }),
  ])
  await vi.advanceTimersByTimeAsync(60_000)
  expect(after.showToast.mock.calls).toMatchObject([
    [{ method: 'success', title: 'Limit order filled', message: '1.5 WETH → 3,000.5 USDC' }],
    [{ method: 'success', title: 'Limit order cancelled' }],
  ])
  const asked = after.fetchLimitOrders.mock.calls.length
  await vi.advanceTimersByTimeAsync(60_000)
  expect(after.fetchLimitOrders).toHaveBeenCalledTimes(asked)
})

it('hands an order over again whose answer was lost, and shows one that may stand all the same', async () => {
  vi.useFakeTimers()
  const { serviceSwap, fetchLimitOrders, placeLimitOrder } = startApp()
  fetchLimitOrders.mockResolvedValue([createOrder({})])
  const lost = new AxiosError('The connection broke off', AxiosError.ERR_NETWORK)
  const place = async (failures: Error[]) => {
    placeLimitOrder.mockClear()
    for (const failure of failures) placeLimitOrder.mockRejectedValueOnce(failure)
    const placed = serviceSwap.placeLimitOrder(placement).catch((error: Error) => error.message)
    await vi.advanceTimersByTimeAsync(5000)
    return [await placed, placeLimitOrder.mock.calls.length]
  }
  expect(await place([lost, lost])).toEqual([{ orderId: 'filled' }, 3])
  expect(await place([new Error('The order has run out')])).toEqual(['The order has run out', 1])
  await serviceSwap.swapLimitOrdersFetchLoop('two')
  expect(await place([lost, lost, lost])).toEqual([lost.message, 3])
  expect(fetchLimitOrders).toHaveBeenLastCalledWith({ accounts: [{ networkId, address: '0xone' }] })
  expect(await readStatuses()).toEqual([OPEN])
})

it('shows nothing of the account that was looked at before', async () => {
  const { serviceSwap, fetchLimitOrders } = startApp()
  let answerFirst: (orders: SwapLimitOrder[]) => void = () => undefined
  fetchLimitOrders.mockReturnValueOnce(new Promise((resolve) => (answerFirst = resolve)))
  const first = serviceSwap.swapLimitOrdersFetchLoop('one')
  await vi.waitFor(() => expect(fetchLimitOrders).toHaveBeenCalledTimes(1))
  fetchLimitOrders.mockResolvedValue([createOrder({ status: FULFILLED })])
  await serviceSwap.swapLimitOrdersFetchLoop('two')
  answerFirst([createOrder({})])
  await first
  expect(await readStatuses()).toEqual([FULFILLED])
  expect(fetchLimitOrders.mock.calls).toEqual([
    [{ accounts: [{ networkId, address: '0xone' }] }],
    [{ accounts: [{ networkId, address: '0xtwo' }] }],
  ])
})

it('has nothing but the end of an order signed, for the network that it is on', async () => {
  const { backgroundApi, serviceSwap } = startApp()
  const owner = Wallet.createRandom()
  vi.spyOn(backgroundApi.serviceSend, 'signMessage').mockImplementation(async ({ unsignedMessage }) => {
    const { domain, types, message } = JSON.parse(unsignedMessage?.message ?? '')
    delete types.EIP712Domain
    return owner.signTypedData(domain, types, message)
  })
  const order = createOrder({ orderId: `0x${'ab'.repeat(56)}` })
  const { signature } = await serviceSwap.signLimitOrderCancellation({ accountId: 'one', order })
  const types = { OrderCancellations: [{ name: 'orderUids', type: 'bytes[]' }] }
  expect(verifyTypedData(order.domain, types, { orderUids: [order.orderId] }, signature)).toBe(owner.address)

  const foreign = { ...order, domain: { ...order.domain, chainId: 137 } }
  await expect(serviceSwap.signLimitOrderCancellation({ accountId: 'one', order: foreign })).rejects.toThrow()
})
