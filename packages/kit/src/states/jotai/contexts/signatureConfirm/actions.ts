/*
 * Gathers the writes to the signature confirmation's atoms in one object and offers them through a
 * hook tied to that context. Atoms of several fields that change at different times are mostly
 * merged, while lists, single values and choices made as a whole are replaced.
 */
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { createAtomUpdaters } from '../../createAtomUpdaters'
import * as atoms from './atoms'

const { merging, replacing } = createAtomUpdaters(atoms.contextAtomMethod)

export class ContextJotaiActionsSignatureConfirm extends ContextJotaiActionsBase {
  updateUnsignedTxs = replacing(atoms.unsignedTxsAtom)
  updateSendSelectedFee = replacing(atoms.sendSelectedFeeAtom)
  updateCustomFee = replacing(atoms.customFeeAtom)
  /**
   * Given as a whole: a new value without `leftBehind` drops the former one.
   */
  updateSendSelectedFeeInfo = replacing(atoms.sendSelectedFeeInfoAtom)
  updateNativeTokenTransferAmountToUpdate = replacing(atoms.nativeTokenTransferAmountToUpdateAtom)
  /**
   * Shortfalls noted earlier outlive an update that names only `isSubmitting`.
   */
  updateSendTxStatus = merging(atoms.sendTxStatusAtom)
  updateNativeTokenInfo = merging(atoms.nativeTokenInfoAtom)
  updateIsSinglePreset = replacing(atoms.isSinglePresetAtom)
  updatePreCheckTxStatus = replacing(atoms.preCheckTxStatusAtom)
  updateTxAdvancedSettings = merging(atoms.txAdvancedSettingsAtom)
  /**
   * Merged because the atom holds a flag beside the list: `isBuildingDecodedTxs` can be switched
   * without passing the transactions.
   */
  updateDecodedTxs = merging(atoms.decodedTxsAtom)
  updateExtraFeeInfo = replacing(atoms.extraFeeInfoAtom)
  updateTronResourceRentalInfo = merging(atoms.tronResourceRentalInfoAtom)
  updatePayWithTokenInfo = merging(atoms.payWithTokenInfoAtom)
  updateTokenTransferAmount = replacing(atoms.tokenTransferAmountAtom)
  updateMegafuelEligible = merging(atoms.megafuelEligibleAtom)
}

export const useSignatureConfirmActions = createActionsHook({
  actions: new ContextJotaiActionsSignatureConfirm(),
  useContextData: atoms.useSignatureConfirmContextData,
})
