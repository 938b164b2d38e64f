import { renderHook } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Toast } from '@components/index'
import type { TxConfirmRequest } from '@kit/hooks/signatureConfirm/TxConfirmRequest'
import { ProviderJotaiContextEarn } from '@kit/states/jotai/contexts/earn'
import { platform } from '@platform/index'
import { EEarnLabels } from '@shared/enums/earnLabels'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SendTxResult } from '@shared/types/sendTxResult'
import { useUniversalWithdraw } from './useUniversalHooks'

/**
 * Records each request instead of opening a confirmation, so that a test can take the callbacks
 * out of it.
 */
const navigationToTxConfirm = vi.fn<(request: TxConfirmRequest) => Promise<void>>(async () => undefined)
// Vitest lifts this call above the imports. That works because the constant is only read when the
// hook runs during a render, by which time it has been set.
vi.mock('@kit/hooks/useSignatureConfirm', () => ({ useSignatureConfirm: () => ({ navigationToTxConfirm }) }))

it('counts what was only signed as sent once the provider has it, and holds the app until then', async () => {
  let answer = () => {}
  // The promise's executor runs at once, so answer is already the real resolve function when it is
  // called below.
  const answered = new Promise<void>((resolve) => {
    answer = resolve
  })
  const calling = vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key) => {
    if (key === 'serviceStaking.getStakingConfigs') return { withdrawSignOnly: true }
    if (key === 'serviceStaking.unstakePush') return answered
    return {}
  })
  const letGo = vi.fn()
  const hold = vi.spyOn(platform.appExit, 'hold').mockReturnValue(letGo)
  const tell = vi.spyOn(Toast, 'success').mockReturnValue(undefined)
  const onSuccess = vi.fn()
  const account = { accountId: 'mine', networkId: 'btc--0' }
  const { result } = renderHook(() => useUniversalWithdraw(account), { wrapper: ProviderJotaiContextEarn })
  const order = { amount: '1', symbol: 'BTC', provider: 'babylon', onSuccess }
  // No tags are given here, so the search for waiting orders ends without asking the service.
  await result.current({ ...order, stakingInfo: { label: EEarnLabels.Withdraw, protocol: 'babylon' } })
  // With rawTx empty, the hook has to fall back on psbtHex.
  const signedTx = { txid: '', rawTx: '', psbtHex: '70736274ff', encodedTx: {} }
  navigationToTxConfirm.mock.calls[0]?.[0].onSuccess?.([
    { signedTx, decodedTx: { owner: 'mine' } } as SendTxResult,
  ])
  // Counts calls in the order hold, release, toast, caller's onSuccess. The push isn't awaited by
  // the confirmation's callback, hence the polling: [1, 0, 0, 0] while the provider hasn't
  // answered, [1, 1, 1, 1] afterwards.
  const count = () => [hold, letGo, tell, onSuccess].map(({ mock }) => mock.calls.length)
  await expect.poll(count).toEqual([1, 0, 0, 0])
  answer()
  await expect.poll(count).toEqual([1, 1, 1, 1])
  const pushed = { ...account, unstakeTxHex: signedTx.psbtHex }
  expect(calling).toHaveBeenCalledWith('serviceStaking.unstakePush', expect.objectContaining(pushed))
})

it.each([EEarnLabels.Withdraw, EEarnLabels.Redeem])('withdraws nothing while a %s waits', async (label) => {
  const waiting = { stakingInfo: { label, protocol: 'pool' } }
  vi.spyOn(backgroundApiProxy, 'callBackground').mockImplementation(async (key) =>
    key === 'serviceStaking.fetchLocalStakingHistory' ? [waiting] : {},
  )
  const account = { accountId: 'mine', networkId: 'evm--1' }
  const { result } = renderHook(() => useUniversalWithdraw(account), { wrapper: ProviderJotaiContextEarn })
  // The first tag is what makes the hook look for waiting orders; without it nothing would be
  // refused.
  const stakingInfo = { label: EEarnLabels.Withdraw, protocol: 'pool', tags: ['pool-eth'] }
  const order = { amount: '1', symbol: 'ETH', provider: 'pool', stakingInfo }
  await expect(result.current(order)).rejects.toMatchObject({ key: ETranslations.global_waits_for_payment })
})
