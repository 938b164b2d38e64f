/*
 * Drives a whole background app on fake timers and checks what becomes of swaps, approvals and
 * recent token pairs. The swap server and the journal are replaced by mocks, so a test decides
 * what they answer and moves the clock for the app to ask again. Results are read from two places,
 * the stored history and the shown atom, which have to agree. A restart is played by building a
 * second app over the first one's stores.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { BackgroundApi } from '@background/api/BackgroundApi'
import { inAppNotificationAtom } from '@background/states/atoms'
import { maxRecentTokenPairs } from '@shared/constants/swap'
import {
  EProtocolOfExchange,
  ESwapApproveTransactionStatus,
  ESwapQuoteKind,
  ESwapTabSwitchType,
  ESwapTxHistoryStatus,
} from '@shared/enums/swap'
import { wait } from '@shared/helpers/timingHelpers'
import type { SwapTxState } from '@shared/types/swapTxState'
import { answerServerCalls } from '../../../testing/answerServerCalls'
import { createSwapHistoryItem, createSwapToken } from '../../../testing/createSwapHistoryItem'
import { createTestBackground } from '../../../testing/createTestBackground'

const { CANCELING, FAILED, PARTIALLY_FILLED, PENDING, SUCCESS } = ESwapTxHistoryStatus

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/** An app whose swap server answers what `state` says. */
function startApp(stores?: Pick<BackgroundApi, 'simpleDb' | 'localDb'>) {
  // Given the stores of an earlier app, a new one starts over the same data, as after a restart.
  const backgroundApi = stores ? new BackgroundApi(stores) : createTestBackground().backgroundApi
  const { serviceApp, serviceJournal, serviceNotification, serviceSwap, simpleDb } = backgroundApi
  // Null unless a test says otherwise: the server then has nothing to tell of the swap.
  const fetchSwapState = vi.fn(async (): Promise<SwapTxState | null> => null)
  answerServerCalls(backgroundApi, { fetchSwapState })
  return {
    backgroundApi,
    serviceSwap,
    simpleDb,
    fetchSwapState,
    getTxOutcome: vi.spyOn(serviceJournal, 'getTxOutcome').mockResolvedValue(undefined),
    showToast: vi.spyOn(serviceApp, 'showToast'),
    blockNotification: vi.spyOn(serviceNotification, 'blockNotificationForTxId').mockResolvedValue(),
    // Read from the database, while `readShown` reads the atom. Comparing both shows that a change
    // has reached the two of them.
    readStored: async () => (await simpleDb.swapHistory.getSwapHistoryList()).map(({ status }) => status),
    readShown: async () =>
      (await inAppNotificationAtom.get()).swapHistoryPendingList.map(({ status }) => status),
  }
}

it('waits for the payout of a bridge, also after a restart, and tells of it once', async () => {
  const { backgroundApi, ...before } = startApp()
  // The payment isn't confirmed yet, so there is no payout to ask the server about.
  before.getTxOutcome.mockResolvedValue({ state: 'waiting', txId: 'sent' })
  const toToken = { networkId: 'sol--101', symbol: 'SOL', decimals: 9 }
  const item = createSwapHistoryItem({ txId: 'sent', toToken })
  // The item pays 1 ETH, and the extra fee of 0.25 is in the same token, which gives the 1.25 ETH
  // of the message below.
  await before.serviceSwap.addSwapHistoryItem({
    ...item,
    swapInfo: { ...item.swapInfo, otherFeeInfos: [{ token: item.baseInfo.fromToken, amount: '0.25' }] },
  })
  // The step was pressed again.
  await before.serviceSwap.addSwapHistoryItem(item)
  await vi.advanceTimersByTimeAsync(10_000)
  // Nobody but the journal says what became of the payment.
  expect(before.fetchSwapState).not.toHaveBeenCalled()
  // Both apps share one fake clock, and the count at the end expects no timer of either.
  await before.serviceSwap.cleanHistoryStateIntervals()

  const after = startApp(backgroundApi)
  // Now that the payment has gone through, the bridge's payout is what remains to be waited for.
  after.getTxOutcome.mockResolvedValue({ state: 'succeeded', txId: 'sent' })
  // A word that this version doesn't know is no end.
  const swapOrderSupportUrl = 'https://bridge.example/sent'
  // This answer holds for one question; the next ones get null again until the mock is set anew.
  after.fetchSwapState.mockResolvedValueOnce({
    state: 'ROUTING' as ESwapTxHistoryStatus,
    swapOrderSupportUrl,
  })
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await after.readShown()).toEqual([PENDING])
  // Whoever waits for it needs the provider's page now.
  const [waiting] = await after.simpleDb.swapHistory.getSwapHistoryList()
  expect(waiting?.swapInfo.supportUrl).toBe(swapOrderSupportUrl)
  // One lost answer comes before the good one, so the swap has to be asked about again after a
  // failure.
  after.fetchSwapState.mockRejectedValueOnce(new Error('Lost')).mockResolvedValue({
    state: SUCCESS,
    crossChainReceiveTxHash: 'paid out',
    dealReceiveAmount: '20.5',
  })
  await vi.advanceTimersByTimeAsync(60_000)
  // The stored and the shown list each hold one entry, although the swap was added twice.
  expect([await after.readShown(), await after.readStored()]).toEqual([[SUCCESS], [SUCCESS]])
  // Exactly one message: 1 + 0.25 ETH were paid, and the 20.5 SOL are what the server says was
  // received.
  expect(after.showToast.mock.calls).toEqual([
    [{ toastId: 'sent', method: 'success', title: 'Swap complete', message: '1.25 ETH → 20.5 SOL' }],
  ])
  // The payout is a transaction of its own on the receiving network. Its notification is held
  // back, or the user would hear of the same swap twice.
  expect(after.blockNotification.mock.calls).toEqual([[{ networkId: 'sol--101', tx: 'paid out' }]])
  // A swap that has ended leaves no timer behind.
  expect(vi.getTimerCount()).toBe(0)
})

it('follows an order by its id, and one that was filled in part went well', async () => {
  const { serviceSwap, fetchSwapState, showToast, readShown } = startApp()
  await serviceSwap.addSwapHistoryItem(createSwapHistoryItem({ orderId: 'order', useOrderId: true }))
  // The received amount is no number, so the message below names the token without an amount
  // instead of showing the text.
  fetchSwapState.mockResolvedValue({ state: PARTIALLY_FILLED, dealReceiveAmount: 'much' })
  await vi.advanceTimersByTimeAsync(10_000)
  expect(await readShown()).toEqual([PARTIALLY_FILLED])
  // One message of success: a partial fill counts as an end, not as a failure.
  expect(showToast.mock.calls).toMatchObject([[{ method: 'success', message: '1 ETH → TUSD' }]])
})

it('writes nothing of a swap that was cleared while it was asked about', async () => {
  const { serviceSwap, getTxOutcome, showToast, readShown, readStored } = startApp()
  // An answer takes a second of fake time, which leaves room to clear a swap between the question
  // and its answer.
  getTxOutcome.mockImplementation(async ({ txId }) => {
    await wait(1000)
    return { state: 'failed', txId }
  })
  for (const txId of ['ended', 'cleared']) {
    await serviceSwap.addSwapHistoryItem(createSwapHistoryItem({ txId }))
  }
  // This swap ends by a direct update, which gives the one message that is expected in this test.
  await serviceSwap.updateSwapHistoryItem({ ...createSwapHistoryItem({ txId: 'ended' }), status: FAILED })
  expect(showToast).toHaveBeenCalledTimes(1)
  // Clears by status: the failed swap stays, the one that is still pending goes.
  await serviceSwap.cleanSwapHistoryItems([PENDING, CANCELING])
  // Late answers arrive in this minute. They say "failed" for the cleared swap too, which must
  // neither bring it back nor add a second message.
  await vi.advanceTimersByTimeAsync(60_000)
  expect([await readShown(), await readStored()]).toEqual([[FAILED], [FAILED]])
  expect([showToast.mock.calls.length, vi.getTimerCount()]).toEqual([1, 0])

  // Without statuses, the whole history goes.
  await serviceSwap.cleanSwapHistoryItems()
  expect([await readShown(), await readStored()]).toEqual([[], []])
})

it('moves an approval to the transaction that was sent in its place', async () => {
  const { serviceSwap } = startApp()
  const { fromToken, toToken } = createSwapHistoryItem({}).baseInfo
  await serviceSwap.setApprovingTransaction({
    swapType: ESwapTabSwitchType.SWAP,
    protocol: EProtocolOfExchange.SWAP,
    provider: 'one',
    providerName: 'One',
    fromToken,
    toToken,
    amount: '1',
    toAmount: '2000',
    useAddress: '0xpayer',
    spenderAddress: '0xspender',
    kind: ESwapQuoteKind.SELL,
    resetApproveValue: '0',
    resetApproveIsMax: false,
    status: ESwapApproveTransactionStatus.PENDING,
    txId: 'old',
  })
  // No history item has the id "old" in this test; what has to follow the new id is the approval.
  await serviceSwap.updateSwapHistoryTx({ oldTxId: 'old', newTxId: 'new', status: PENDING })
  expect((await serviceSwap.getApprovingTransaction())?.txId).toBe('new')
  // The hook after each test resets just timers and mocks, so the approval is taken away here.
  await serviceSwap.setApprovingTransaction(undefined)
})

it('keeps the last pairs, each once, those of one network first', async () => {
  const { serviceSwap } = startApp()
  // Price and balance go stale. The last assertion checks that the balance isn't kept with a pair.
  const coin = createSwapToken({ price: '2000', balanceParsed: '3' })
  const tokenOf = (contractAddress: string, networkId = coin.networkId) =>
    createSwapToken({ contractAddress, networkId })
  // Six different tokens, and then the first one again in other letter case. It has to count as
  // the same token and move to the front.
  for (const address of ['0xa', '0xb', '0xc', '0xd', '0xe', '0xf', '0xA']) {
    await serviceSwap.swapRecentTokenPairsUpdate({ fromToken: coin, toToken: tokenOf(address) })
  }
  // A pair across two networks. It is newer than those before it, yet has to be listed behind
  // them.
  await serviceSwap.swapRecentTokenPairsUpdate({ fromToken: coin, toToken: tokenOf('', 'evm--1') })
  // The reverse of an earlier pair: it takes that one's place at the front, so 0xe is found once
  // in the result.
  await serviceSwap.swapRecentTokenPairsUpdate({ fromToken: tokenOf('0xe'), toToken: coin })
  const { swapRecentTokenPairs } = await inAppNotificationAtom.get()
  // Names a token by its address, or by its network where the address is empty.
  const told = swapRecentTokenPairs.map((pair) =>
    [pair.fromToken, pair.toToken].map(({ contractAddress, networkId }) => contractAddress || networkId),
  )
  expect(maxRecentTokenPairs).toBe(5)
  // Of one network the five newest remain, so 0xb has dropped out. The pair across networks comes
  // on top of these five, which makes six.
  expect(told).toEqual([
    ['0xe', 'evm--31337'],
    ['evm--31337', '0xA'],
    ['evm--31337', '0xf'],
    ['evm--31337', '0xd'],
    ['evm--31337', '0xc'],
    ['evm--31337', 'evm--1'],
  ])
  expect(swapRecentTokenPairs.at(-1)?.fromToken).not.toHaveProperty('balanceParsed')
})
