import { afterEach, expect, it, vi } from 'vitest'
import { perpsDepositOrderAtom } from '@background/states/atoms'
import { PERPS_NETWORK_ID, USDC_TOKEN_INFO } from '@shared/constants/perps'
import { ESwapTxHistoryStatus } from '@shared/enums/swap'
import type { SwapTxState } from '@shared/types/swapTxState'
import { answerServerCalls } from '../../../testing/answerServerCalls'
import { createAccountTestSet, evmAddress } from '../../../testing/createAccountTestSet'
import { createSwapToken } from '../../../testing/createSwapHistoryItem'

const { CANCELING, PENDING, SUCCESS } = ESwapTxHistoryStatus

afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

it('asks once a second about the deposits of one owner until they have ended', async () => {
  const { backgroundApi } = await createAccountTestSet()
  const { serviceAccount, serviceApp, serviceSwap } = backgroundApi
  const watching = { input: evmAddress, networkId: PERPS_NETWORK_ID }
  const [{ id: accountId }] = (await serviceAccount.addWatchingAccount(watching)).accounts
  vi.useFakeTimers()
  const states = new Map<string, SwapTxState>()
  const fetchPerpDepositOrderStatus = vi.fn(
    ({ txId }: { txId: string; receivedAddress?: string }) => states.get(txId) ?? null,
  )
  answerServerCalls(backgroundApi, { fetchPerpDepositOrderStatus })
  const showToast = vi.spyOn(serviceApp, 'showToast')
  const orderOf = (fromTxId: string, ofAccount?: string) => ({
    fromTxId,
    accountId: ofAccount,
    status: PENDING,
    amount: '25',
    token: createSwapToken({}),
    isArbUSDCOrder: false,
  })
  await perpsDepositOrderAtom.set({
    orders: [orderOf('arrives', accountId), orderOf('fails', accountId), orderOf('of nobody')],
  })
  void serviceSwap.perpDepositOrderFetchLoop({ accountId })
  await vi.advanceTimersByTimeAsync(500)
  // The page was opened once more.
  void serviceSwap.perpDepositOrderFetchLoop({ accountId })
  await vi.advanceTimersByTimeAsync(3000)
  expect(fetchPerpDepositOrderStatus).toHaveBeenCalledTimes(2 + 2 * 4)
  expect(fetchPerpDepositOrderStatus.mock.lastCall?.[0].receivedAddress?.toLowerCase()).toBe(evmAddress)

  states.set('arrives', { state: SUCCESS }).set('fails', { state: CANCELING })
  await vi.advanceTimersByTimeAsync(5000)
  expect((await perpsDepositOrderAtom.get()).orders.map(({ fromTxId }) => fromTxId)).toEqual(['of nobody'])
  expect(showToast.mock.calls.map(([{ method, message }]) => [method, message])).toEqual([
    ['success', `25 ${USDC_TOKEN_INFO.symbol} is in your trading account`],
    ['error', `25 ${USDC_TOKEN_INFO.symbol} couldn’t be deposited`],
  ])
  fetchPerpDepositOrderStatus.mockClear()
  await vi.advanceTimersByTimeAsync(5000)
  expect(fetchPerpDepositOrderStatus).not.toHaveBeenCalled()
  await perpsDepositOrderAtom.set({ orders: [] })
})
