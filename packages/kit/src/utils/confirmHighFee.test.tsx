/*
 * Runs confirmHighFee against faked background answers and a dialog that closes at once, to find
 * where a fee starts to raise the question.
 */
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Dialog } from '@components/index'
import { confirmHighFee } from './confirmHighFee'

// The limit is 100 times the lowest shown: 0.0001 gives 0.01, between 0.009 and 0.011. For a shown
// 0, highFee takes over, here also 0.01.
it.each([
  { lowestShown: '0.0001', totalNative: '0.009', isAsked: false },
  { lowestShown: '0.0001', totalNative: '0.011', isAsked: true },
  { lowestShown: '0', totalNative: '0.009', isAsked: false },
  { lowestShown: '0', totalNative: '0.011', isAsked: true },
])('asks about a fee of $totalNative that was $lowestShown: $isAsked', async ({ isAsked, ...fee }) => {
  // The false is neither 'high' nor 'unchecked', so the leap alone decides.
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (name) =>
    name.endsWith('getVaultSettings') ? { highFee: '0.01' } : false,
  )
  const show = vi.spyOn(Dialog, 'show').mockImplementation(({ onClose }) => {
    void onClose?.()
    return { close: vi.fn(), isExist: () => false } as never
  })
  const feeInfo = { common: { nativeSymbol: 'ETH' } }
  const account = { accountId: 'me', networkId: 'evm--1' }
  const feeInfos = [{ ...fee, feeInfo }] as never
  expect(await confirmHighFee({ ...account, unsignedTxs: [], feeInfos })).toBe(!isAsked)
  expect(show).toHaveBeenCalledTimes(isAsked ? 1 : 0)
  vi.restoreAllMocks()
})
