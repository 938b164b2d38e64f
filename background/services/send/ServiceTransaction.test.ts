/*
 * Plays the user's part in the question about a high fee. The fee check is stubbed, and a listener
 * on the event bus answers the promise whose id the event carries. `verifyTransaction` runs three
 * times: without a doubt, with a yes and with a no.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { PreCheckBeforeSendingCancelError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

afterEach(() => void vi.restoreAllMocks())

it('asks about a fee that is far too high, and stops the send when the user declines', async () => {
  const { backgroundApi } = createTestBackground()
  const { serviceAccount, servicePromise, serviceSend, serviceTransaction } = backgroundApi
  vi.spyOn(serviceAccount, 'getAccountAddressForApi').mockResolvedValue('0xa')
  const isTooHigh = vi.spyOn(serviceSend, 'preCheckIsFeeInfoOverflow').mockResolvedValue(false)
  const verify = () =>
    serviceTransaction.verifyTransaction({
      accountId: 'hd-1--account',
      networkId: 'evm--1',
      verifyTxTasks: ['feeInfo'],
      verifyTxFeeInfoParams: { feeAmount: '9', feeTokenSymbol: 'ETH', doubleConfirm: true },
      encodedTx: {},
    })
  // Nobody listens yet, so a question asked here would stay without an answer.
  await verify()

  isTooHigh.mockResolvedValue('high')
  let isAccepted = true
  const answer = ({ promiseId: id }: { promiseId: number }) =>
    isAccepted ? servicePromise.resolveCallback({ id }) : servicePromise.rejectCallback({ id })
  appEventBus.on(EAppEventBusNames.doubleConfirmTxFeeInfo, answer)
  await verify()
  isAccepted = false
  await expect(verify()).rejects.toBeInstanceOf(PreCheckBeforeSendingCancelError)
  // The bus is shared, and it finds the listener by the same function that was added.
  appEventBus.off(EAppEventBusNames.doubleConfirmTxFeeInfo, answer)
})
