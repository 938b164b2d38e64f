/*
 * Turns the decoded actions of one transaction into the flat list that a confirmation shows. Each
 * action goes to the converter for its type, along with what that converter needs of the context:
 * the unsigned transaction for transfers, isMultiTxs for approvals, the network for those two and
 * activations. The converters don't see each other's results, so the list simply follows the order
 * of the actions.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { TxDisplayComponent } from '@shared/types/txDisplay'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { convertAssetTransferActionToSignatureConfirmComponent } from './convertAssetTransferActionToSignatureConfirmComponent'
import { convertFunctionCallActionToSignatureConfirmComponent } from './convertFunctionCallActionToSignatureConfirmComponent'
import { convertTokenActiveActionToSignatureConfirmComponent } from './convertTokenActiveActionToSignatureConfirmComponent'
import { convertTokenApproveActionToSignatureConfirmComponent } from './convertTokenApproveActionToSignatureConfirmComponent'
import { convertUnknownActionToSignatureConfirmComponent } from './convertUnknownActionToSignatureConfirmComponent'

type Params = {
  decodedTx: Pick<DecodedTx, 'actions' | 'networkId'>
  /** The confirmation holds more than this transaction. */
  isMultiTxs?: boolean
  /**
   * Carries the swap and staking info by which transfers get their labels.
   */
  unsignedTx: UnsignedTx
  isUTXO?: boolean
}

/** What a transaction does, as a confirmation screen lists it when the server has no display of it. */
export function convertDecodedTxActionsToSignatureConfirmTxDisplayComponents({
  decodedTx,
  ...context
}: Params): TxDisplayComponent[] {
  const { actions, networkId } = decodedTx
  // An action may give several entries or none, and flatMap joins them without leaving gaps.
  return actions.flatMap((action) => convertAction(action, { ...context, networkId }))
}

/**
 * The network comes from the decoded transaction, so callers can't pass a different one.
 */
type Context = Omit<Params, 'decodedTx'> & { networkId: string }

/**
 * Checks the type and its details together: an ASSET_TRANSFER without assetTransfer matches no
 * branch and gives an empty list.
 */
function convertAction(action: DecodedTxAction, context: Context): TxDisplayComponent[] {
  const { type, assetTransfer, tokenApprove, tokenActivate, functionCall, unknownAction } = action
  const { unsignedTx, isUTXO, isMultiTxs, networkId } = context
  if (type === EDecodedTxActionType.ASSET_TRANSFER && assetTransfer) {
    return convertAssetTransferActionToSignatureConfirmComponent({
      assetTransfer,
      unsignedTx,
      networkId,
      isUTXO,
    })
  }
  if (type === EDecodedTxActionType.TOKEN_APPROVE && tokenApprove) {
    return convertTokenApproveActionToSignatureConfirmComponent({ tokenApprove, isMultiTxs, networkId })
  }
  if (type === EDecodedTxActionType.TOKEN_ACTIVATE && tokenActivate) {
    return convertTokenActiveActionToSignatureConfirmComponent({ tokenActivate, networkId })
  }
  if (type === EDecodedTxActionType.FUNCTION_CALL && functionCall) {
    return convertFunctionCallActionToSignatureConfirmComponent({ functionCall })
  }
  if (type === EDecodedTxActionType.UNKNOWN && unknownAction) {
    return convertUnknownActionToSignatureConfirmComponent({ unknownAction })
  }
  // Types without a branch, such as NFT_MINT, end here and show nothing rather than throw.
  return []
}
