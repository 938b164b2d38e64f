/*
 * Checks on a bare jotai store, without React, that merging updaters leave the other fields alone.
 */
import { createStore } from 'jotai'
import { expect, it } from 'vitest'
import { ContextJotaiActionsSignatureConfirm } from './actions'
import { sendTxStatusAtom, txAdvancedSettingsAtom } from './atoms'

it('keeps what an update leaves out', () => {
  const { get, set } = createStore()
  const actions = new ContextJotaiActionsSignatureConfirm()
  // The action takes the store's setter as its `this`. A field given as `undefined` counts as left
  // out, so `dataChanged` stays false.
  actions.updateTxAdvancedSettings.call(set, { nonce: '7', dataChanged: undefined })
  actions.updateSendTxStatus.call(set, { isSubmitting: true })
  actions.updateSendTxStatus.call(set, { isInsufficientNativeBalance: true, maxFeeNative: '1' })
  expect(get(txAdvancedSettingsAtom())).toEqual({ nonce: '7', dataChanged: false })
  expect(get(sendTxStatusAtom())).toEqual({
    isSubmitting: true,
    isInsufficientNativeBalance: true,
    isInsufficientTokenBalance: false,
    maxFeeNative: '1',
  })
})
