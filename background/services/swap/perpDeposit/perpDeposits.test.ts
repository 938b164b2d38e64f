/*
 * Runs the deposit polling through serviceSwap on a fake clock, with server answers looked up by
 * transaction id in a map that the test fills as it goes. It covers the pace of asking, the pause
 * while the app is locked, the notices for different endings, and the removal of what is left once
 * the paying account is forgotten.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { appIsLockedAtom, perpsDepositOrderAtom } from '@background/states/atoms'
import { PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { SwapTxState } from '@shared/types/swapTxState'
import { answerServerCalls } from '../../../testing/answerServerCalls'
import { createAccountTestSet, evmAddress } from '../../../testing/createAccountTestSet'
import { createSwapToken } from '../../../testing/createSwapHistoryItem'

const { CANCELED, CANCELING, PARTIALLY_FILLED, PENDING, SUCCESS } = ESwapTxHistoryStatus

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('asks once a second about the deposits of all accounts until they have ended and somebody can see it', async () => {
  const { backgroundApi } = await createAccountTestSet()
  const { serviceAccount, serviceApp, serviceSwap } = backgroundApi
  const watching = { input: evmAddress, networkId: PERPS_NETWORK_ID }
  const [{ id: payerId }] = (await serviceAccount.addWatchingAccount(watching)).accounts
  // The clock is faked only after the account has been added, so that setup runs on real time.
  vi.useFakeTimers()
  const states = new Map<string, SwapTxState>()
  // A transaction without an entry is answered with null, which leaves its deposit open and asked
  // about again.
  const fetchPerpDepositOrderStatus = vi.fn(({ txId }: { txId: string }) => states.get(txId) ?? null)
  answerServerCalls(backgroundApi, { fetchPerpDepositOrderStatus })
  const showToast = vi.spyOn(serviceApp, 'showToast')
  const orderOf = (fromTxId: string) => ({
    fromTxId,
    payerId,
    status: PENDING,
    amount: '25',
    token: createSwapToken({}),
    isArbUSDCOrder: false,
  })
  await perpsDepositOrderAtom.set({
    orders: ['arrives', 'comesInPart', 'isCalledOff', 'fails', 'waits'].map(orderOf),
  })
  void serviceSwap.perpDepositOrderFetchLoop()
  await vi.advanceTimersByTimeAsync(500)
  // The page was opened once more.
  void serviceSwap.perpDepositOrderFetchLoop()
  await vi.advanceTimersByTimeAsync(3000)
  // The first loop asks about all five at 0 ms. The second call at 500 ms cancels its timer and
  // asks at 500, 1500, 2500 and 3500 ms: four rounds. Two loops running side by side would ask
  // more often.
  expect(fetchPerpDepositOrderStatus).toHaveBeenCalledTimes(5 + 5 * 4)

  // While locked, the loop keeps rescheduling but skips the server, so the endings set below go
  // unnoticed until the lock is lifted.
  const isLocked = vi.spyOn(appIsLockedAtom, 'get').mockResolvedValue(true)
  // What the server means by it, this version doesn't know.
  states.set('waits', { state: 'ROUTING' as ESwapTxHistoryStatus })
  states.set('arrives', { state: SUCCESS, dealReceiveAmount: '24.9' }).set('fails', { state: CANCELING })
  states.set('comesInPart', { state: PARTIALLY_FILLED, dealReceiveAmount: '24' })
  states.set('isCalledOff', { state: CANCELED })
  await vi.advanceTimersByTimeAsync(5000)
  expect(showToast).not.toHaveBeenCalled()
  isLocked.mockRestore()
  await vi.advanceTimersByTimeAsync(5000)
  expect((await perpsDepositOrderAtom.get()).orders.map(({ fromTxId }) => fromTxId)).toEqual(['waits'])
  // Of the part payment, the missing 25 - 24 = 1 is told, not what arrived. A cancellation
  // reported by the server is turned into a failure, hence an error for the full 25, just as for
  // CANCELING.
  expect(showToast.mock.calls.map(([{ method, message }]) => [method, message])).toEqual([
    ['success', `24.9 ${USDC_TOKEN_INFO.symbol} is in your trading account`],
    ['error', expect.stringMatching(`^1 ${USDC_TOKEN_INFO.symbol} didn’t reach your trading account`)],
    ['error', expect.stringMatching(`^25 ${USDC_TOKEN_INFO.symbol} didn’t reach your trading account`)],
    ['error', expect.stringMatching(`^25 ${USDC_TOKEN_INFO.symbol} didn’t reach your trading account`)],
  ])
  // The deposit still waiting goes too, because its payerId is among the forgotten accounts.
  await serviceSwap.forgetAccounts([payerId])
  expect((await perpsDepositOrderAtom.get()).orders).toEqual([])
})
