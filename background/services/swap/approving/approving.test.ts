/*
 * Drives the ordinary and the speed-swap approving record of serviceSwap under fake time, with the
 * journal and the server mocked by startApp. Each test stores a pending approval, moves the clock
 * so that the polling asks about it, then reads the record back. Answers changed between two clock
 * steps play the part of what happens on the chain. Each test ends by counting timers, because
 * polling has to stop once an approval has ended or was removed.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { answerServerCalls } from '@background/testing/answerServerCalls'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createTestBackground } from '@background/testing/createTestBackground'
import {
  EProtocolOfExchange,
  ESwapApproveTransactionStatus,
  ESwapQuoteKind,
  ESwapTabSwitchType,
  ESwapTxHistoryStatus,
} from '@shared/enums/swap'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import type { SwapTxState } from '@shared/types/swapTxState'

const { CANCEL, FAILED, PENDING, SUCCESS } = ESwapApproveTransactionStatus

const approval: SwapApprovingTransaction = {
  swapType: ESwapTabSwitchType.SWAP,
  protocol: EProtocolOfExchange.SWAP,
  provider: 'harbour',
  providerName: 'Harbour',
  fromToken: createSwapToken({ contractAddress: '0xdollar' }),
  toToken: createSwapToken({}),
  amount: '10',
  toAmount: '1',
  useAddress: '0xme',
  spenderAddress: '0xrouter',
  kind: ESwapQuoteKind.SELL,
  resetApproveValue: '0',
  resetApproveIsMax: false,
  status: PENDING,
  txId: 'sent',
}

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * By default the journal says that the transaction still waits under the id 'sent', the same as in
 * the approval above, and the server knows nothing. Tests steer the polling by giving the returned
 * mocks other answers.
 */
function startApp() {
  const { backgroundApi } = createTestBackground()
  const { serviceJournal, serviceSwap } = backgroundApi
  const fetchSwapState = vi.fn(async (): Promise<SwapTxState | null> => null)
  answerServerCalls(backgroundApi, { fetchSwapState })
  const getTxOutcome = vi
    .spyOn(serviceJournal, 'getTxOutcome')
    .mockResolvedValue({ state: 'waiting', txId: 'sent' })
  return { serviceSwap, fetchSwapState, getTxOutcome }
}

it('follows a sent approval to its end, whatever the form asks meanwhile', async () => {
  const { serviceSwap, fetchSwapState, getTxOutcome } = startApp()
  await serviceSwap.setApprovingTransaction(approval)
  await vi.advanceTimersByTimeAsync(30_000)
  await serviceSwap.closeApproving()
  // It was sped up, and for a while nobody can be asked.
  getTxOutcome.mockResolvedValue({ state: 'waiting', txId: 'faster' })
  // A once-answer is used up before the lasting one, so the next question fails and later ones
  // hear of 'faster'. The failure must neither end the approval nor stop the polling.
  getTxOutcome.mockRejectedValueOnce(new Error('Offline'))
  await vi.advanceTimersByTimeAsync(30_000)
  expect(await serviceSwap.getApprovingTransaction()).toMatchObject({ status: PENDING, txId: 'faster' })
  getTxOutcome.mockResolvedValue({ state: 'succeeded', txId: 'faster' })
  fetchSwapState.mockResolvedValue({ state: ESwapTxHistoryStatus.SUCCESS, blockNumber: 7 })
  await vi.advanceTimersByTimeAsync(30_000)
  expect(await serviceSwap.getApprovingTransaction()).toEqual({
    ...approval,
    status: SUCCESS,
    txId: 'faster',
    blockNumber: 7,
  })
  // Polling that went on after SUCCESS would still have a timer waiting here.
  expect(vi.getTimerCount()).toBe(0)
})

it.each([
  ['failed', FAILED],
  ['cancelled', CANCEL],
] as const)(
  'ends with one that was %s, and asks the server only where the journal knows nothing',
  async (state, status) => {
    const { serviceSwap, fetchSwapState, getTxOutcome } = startApp()
    getTxOutcome.mockResolvedValue({ state, txId: 'sent' })
    await serviceSwap.setSpeedSwapApprovingTransaction(approval)
    await vi.advanceTimersByTimeAsync(10_000)
    // The id is gone as well as the status changed, as fetchApprovalState gives no txId for an end
    // without success.
    expect(await serviceSwap.getSpeedSwapApprovingTransaction()).toEqual({
      ...approval,
      status,
      txId: undefined,
    })
    expect(fetchSwapState).not.toHaveBeenCalled()

    // With no outcome from the journal, the server's FAILED has to end the same approval.
    getTxOutcome.mockResolvedValue(undefined)
    fetchSwapState.mockResolvedValue({ state: ESwapTxHistoryStatus.FAILED })
    await serviceSwap.setSpeedSwapApprovingTransaction(approval)
    await vi.advanceTimersByTimeAsync(10_000)
    expect(await serviceSwap.getSpeedSwapApprovingTransaction()).toMatchObject({ status: FAILED })
    expect(vi.getTimerCount()).toBe(0)
  },
)

it('writes nothing about an approval into the record of the next one', async () => {
  const { serviceSwap, getTxOutcome } = startApp()
  let answer = (_outcome: { state: 'failed'; txId: string }) => {}
  // The executor runs at once, so answer already settles this promise when the test calls it.
  // Until then the first question hangs, long enough for the record to be replaced.
  getTxOutcome.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  await serviceSwap.setApprovingTransaction(approval)
  await vi.advanceTimersByTimeAsync(3000)
  const next = { ...approval, txId: 'next' }
  await serviceSwap.setApprovingTransaction(next)
  answer({ state: 'failed', txId: 'sent' })
  await vi.advanceTimersByTimeAsync(10)
  // The late 'failed' belonged to 'sent', so the record of 'next' must still be pending with its
  // own id.
  expect(await serviceSwap.getApprovingTransaction()).toEqual(next)
  await serviceSwap.setApprovingTransaction(undefined)
  expect(vi.getTimerCount()).toBe(0)
})
