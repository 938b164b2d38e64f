import { act, cleanup, render } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { inAppNotificationAtom } from '@background/states/atoms'
import { Toast } from '@components/index'
import { ESwapApproveTransactionStatus as Status } from '@shared/enums/swap'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { SwapApprovingTransaction } from '@shared/types/swapApprovingTransaction'
import { InAppNotification } from './InAppNotification'
import * as places from './leadBackToSwap'

const approval = (more: Partial<SwapApprovingTransaction>) =>
  ({
    fromToken: { symbol: 'USD', networkId: 'evm--1' },
    toToken: { symbol: 'ETH', networkId: 'evm--1' },
    providerName: 'Harbour',
    amount: '5',
    resetApproveValue: '0',
    ...more,
  }) as SwapApprovingTransaction

const set = (swapApprovingTransaction?: SwapApprovingTransaction) =>
  act(() => inAppNotificationAtom.set((state) => ({ ...state, swapApprovingTransaction })))

afterEach(async () => {
  cleanup()
  vi.restoreAllMocks()
  await set(undefined)
})

it('tells how an approval ends: on the form, elsewhere, and when another one follows', async () => {
  const place = { isInSwapTab: true, isHasSwapModal: false, isSwapModalOnTheTop: false, hasModal: false }
  const find = vi.spyOn(places, 'findSwap').mockReturnValue(place)
  const success = vi.spyOn(Toast, 'success').mockReturnValue({ close: () => undefined })
  const error = vi.spyOn(Toast, 'error').mockReturnValue(undefined)
  const hear = vi.fn<() => void>()
  appEventBus.on(EAppEventBusNames.SwapApprovingSuccess, hear)
  render(<InAppNotification />)

  const end = async (more: Partial<SwapApprovingTransaction>) => {
    await set(approval({ status: Status.PENDING }))
    await set(approval(more))
  }
  await end({ status: Status.SUCCESS })
  expect([hear.mock.calls.length, success.mock.lastCall?.[0].title]).toEqual([1, 'Approved'])
  await end({ status: Status.SUCCESS, amount: '0' })
  expect(success.mock.lastCall?.[0].title).toBe('Approval revoked')
  await end({ status: Status.SUCCESS, amount: '0', resetApproveValue: '5' })
  expect(success).toHaveBeenCalledTimes(2)

  find.mockReturnValue({ ...place, hasModal: true })
  await end({ status: Status.SUCCESS })
  expect(success.mock.lastCall?.[0].actions).toBeTruthy()
  expect(hear).toHaveBeenCalledTimes(2)
  // Otherwise the order under review would pay by itself once its user is back.
  expect((await inAppNotificationAtom.get()).swapApprovingTransaction).toBeUndefined()

  // The order that waits for its next approval stands still until then.
  const setLoading = (swapApprovingLoading: boolean) =>
    act(() => inAppNotificationAtom.set((state) => ({ ...state, swapApprovingLoading })))
  await setLoading(true)
  await end({ status: Status.SUCCESS, amount: '0', resetApproveValue: '5' })
  expect(success.mock.lastCall?.[0]).toMatchObject({ title: 'Approval revoked', actions: expect.anything() })
  await setLoading(false)

  await end({ status: Status.FAILED })
  expect(error.mock.lastCall?.[0].title).toBe('Approval failed')
  expect((await inAppNotificationAtom.get()).swapApprovingTransaction).toBeUndefined()
  appEventBus.off(EAppEventBusNames.SwapApprovingSuccess, hear)
})

it('hands the end of a reset to the panel that waits for it, or tells of it', async () => {
  const success = vi.spyOn(Toast, 'success').mockReturnValue({ close: () => undefined })
  const goOn = vi.fn<() => void>()
  render(<InAppNotification />)
  const end = async () => {
    for (const status of [Status.PENDING, Status.SUCCESS]) {
      const speedSwapApprovingTransaction = approval({ status, resetApproveValue: '5' })
      await act(() =>
        inAppNotificationAtom.set((state) => ({
          ...state,
          speedSwapApprovingTransaction,
          speedSwapApprovingLoading: true,
        })),
      )
    }
  }
  appEventBus.on(EAppEventBusNames.SwapSpeedApprovingReset, goOn)
  await end()
  expect([goOn.mock.calls.length, success.mock.calls.length]).toEqual([1, 0])
  appEventBus.off(EAppEventBusNames.SwapSpeedApprovingReset, goOn)
  await end()
  expect(success.mock.lastCall?.[0].title).toBe('Approval revoked')
  expect((await inAppNotificationAtom.get()).speedSwapApprovingLoading).toBe(false)
})
