/*
 * Runs pay from useFiatOrder for three sales in a row: on a network without memos, on one that has
 * them, and after the provider's deposit is gone. Each time it looks at whether the send modal was
 * pushed.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes } from '@shared/routes'
import type { FiatOrder } from '@shared/types/fiatCrypto'
import { useFiatOrder } from './useFiatOrder'

/**
 * One object serves all renders, so its calls add up over the whole test. With isClosed true, pay
 * would stop before sending.
 */
const navigation = { isClosed: () => false, navigate: vi.fn(), pushModal: vi.fn() }
vi.mock('@kit/hooks/useAppNavigation', () => ({ useAppNavigation: () => navigation }))
vi.mock('@kit/hooks/useAppRoute', () => ({ useAppRoute: () => ({}) }))

it('has what is sold sent with the provider’s memo, or not at all', async () => {
  // An error thrown within pay ends in this toast instead of rejecting, so the toast is what the
  // first sale is checked by.
  const toast = vi.spyOn(errorToastHelpers, 'toastIfError').mockReturnValue()
  const coin = { address: '', name: 'Coin', symbol: 'COIN', decimals: 6, logoURI: '', isNative: true }
  // The stub below reads this variable at each call, so changing it later changes the provider's
  // next answer.
  let deposit: FiatOrder['deposit'] = { address: 'provider', amount: '5', memo: '7' }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key, ...args) => {
    if (key === 'serviceFiatCrypto.openOrder') return { orderId: '1', url: '', deposit }
    if (key === 'serviceToken.getNativeToken') return coin
    if (key !== 'serviceNetwork.getVaultSettings') return false
    // Only xrp--0 has a field for the memo. The empty settings of evm--1 make pay throw.
    return Object(args[0]).networkId === 'xrp--0' ? { withMemo: true } : {}
  })
  // Each call renders the hook anew, so no order is left over from the sale before.
  const pay = async (networkId: string) => {
    const token = { ...coin, networkId, canBuy: true, canSell: true }
    const order = { type: 'sell', token, accountId: 'mine', providerName: 'Provider' } as const
    const { result } = renderHook(() => useFiatOrder(order))
    await act(() => result.current.pay())
  }
  await pay('evm--1')
  expect(toast).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ key: ETranslations.fiat_sell_needs_memo }),
  )
  expect(navigation.pushModal).not.toHaveBeenCalled()
  await pay('xrp--0')
  expect(navigation.pushModal).toHaveBeenCalledExactlyOnceWith(
    EModalRoutes.SendModal,
    expect.objectContaining({ params: expect.objectContaining({ address: 'provider', memo: '7' }) }),
  )
  // The provider has ended it since.
  deposit = undefined
  await pay('xrp--0')
  // Still the one push of the second sale, so the third added none.
  expect(navigation.pushModal).toHaveBeenCalledOnce()
})
