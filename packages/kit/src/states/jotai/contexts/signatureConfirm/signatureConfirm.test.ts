import { createStore } from 'jotai'
import { expect, it } from 'vitest'
import { EFeeType } from '@shared/enums/fee'
import { ContextJotaiActionsSignatureConfirm } from './actions'
import { sendSelectedFeeAtom, sendTxStatusAtom, txAdvancedSettingsAtom, unsignedTxsAtom } from './atoms'

it('lets nothing of one confirmation get into the next', () => {
  const { get, set } = createStore()
  const actions = new ContextJotaiActionsSignatureConfirm()
  const read = () =>
    [unsignedTxsAtom, sendSelectedFeeAtom, sendTxStatusAtom, txAdvancedSettingsAtom].map((atom) =>
      get<unknown>(atom()),
    )
  const atStart = read()
  actions.updateUnsignedTxs.call(set, [{ encodedTx: {} }])
  actions.updateSendSelectedFee.call(set, { feeType: EFeeType.Custom, presetIndex: 2, source: 'dapp' })
  actions.updateTxAdvancedSettings.call(set, { nonce: '7', dataChanged: undefined })
  actions.updateSendTxStatus.call(set, { isSubmitting: true })
  actions.updateSendTxStatus.call(set, { isInsufficientNativeBalance: true, maxFeeNative: '1' })
  expect(read().slice(2)).toEqual([
    {
      isSubmitting: true,
      isInsufficientNativeBalance: true,
      isInsufficientTokenBalance: false,
      maxFeeNative: '1',
    },
    { nonce: '7', dataChanged: false },
  ])
  actions.resetConfirmation.call(set)
  expect(read()).toEqual(atStart)
})
