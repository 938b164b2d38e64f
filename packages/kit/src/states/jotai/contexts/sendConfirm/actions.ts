/*
 * Gathers the writes to the send confirmation's atoms in one object and offers them through a hook
 * tied to that context. Components read through the atoms' own hooks and write through these
 * updaters.
 */
import { ContextJotaiActionsBase } from '../../ContextJotaiActionsBase'
import { createActionsHook } from '../../createActionsHook'
import { createAtomUpdaters } from '../../createAtomUpdaters'
import * as atoms from './atoms'

/**
 * With `merging`, a caller gives some fields and the others stay; with `replacing`, it gives the
 * whole value.
 */
const { merging, replacing } = createAtomUpdaters(atoms.contextAtomMethod)

class ContextJotaiActionsSendConfirm extends ContextJotaiActionsBase {
  /** Each confirmation begins with this: nothing of the last one may get into it. */
  resetConfirmation = atoms.contextAtomMethod((_get, set) => atoms.resetAtoms(set))

  updateUnsignedTxs = replacing(atoms.unsignedTxsAtom)
  updateDecodedTxs = replacing(atoms.decodedTxsAtom)
  updateSendSelectedFee = replacing(atoms.sendSelectedFeeAtom)
  updateCustomFee = replacing(atoms.customFeeAtom)
  updateSendSelectedFeeInfo = replacing(atoms.sendSelectedFeeInfoAtom)
  /**
   * A new status alone leaves the former `errMessage` standing, so whoever ends an error has to
   * pass both.
   */
  updateSendFeeStatus = merging(atoms.sendFeeStatusAtom)
  updateNativeTokenTransferAmount = replacing(atoms.nativeTokenTransferAmountAtom)
  /**
   * `isMaxSend` and `amountToUpdate` belong together and are set in one go.
   */
  updateNativeTokenTransferAmountToUpdate = replacing(atoms.nativeTokenTransferAmountToUpdateAtom)
  updateSendTxStatus = merging(atoms.sendTxStatusAtom)
  updateNativeTokenInfo = merging(atoms.nativeTokenInfoAtom)
  updateIsSinglePreset = replacing(atoms.isSinglePresetAtom)
  updatePreCheckTxStatus = replacing(atoms.preCheckTxStatusAtom)
  updateTokenApproveInfo = merging(atoms.tokenApproveInfoAtom)
  updateTxAdvancedSettings = merging(atoms.txAdvancedSettingsAtom)
}

export const useSendConfirmActions = createActionsHook({
  actions: new ContextJotaiActionsSendConfirm(),
  useContextData: atoms.useSendConfirmContextData,
})
