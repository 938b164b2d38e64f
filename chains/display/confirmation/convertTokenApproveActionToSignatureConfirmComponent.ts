/*
 * Describes a token approval, or its revocation, as display rows. An allowance of 0 switches the
 * labels and locks the amount; a batch swaps the asset label for the name of the action and drops
 * the spender's row.
 */
import { EParseTxComponentType } from '@shared/enums/txDisplay'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTxAction } from '@shared/types/decodedTx'
import type { TxDisplayApprove, TxDisplayComponent } from '@shared/types/txDisplay'
import { buildAddressComponent } from './buildAddressComponent'
import { isRevoke } from './isRevoke'
import { translate } from './translate'

type Params = {
  tokenApprove: NonNullable<DecodedTxAction['tokenApprove']>
  isMultiTxs?: boolean
  networkId: string
}

/** In a batch an approval is a single line that can't be edited. */
export function convertTokenApproveActionToSignatureConfirmComponent({
  tokenApprove,
  isMultiTxs,
  networkId,
}: Params): TxDisplayComponent[] {
  const { amount, isInfiniteAmount, spender, symbol, name, tokenIdOnNetwork, decimals, icon } = tokenApprove
  const revokes = isRevoke(tokenApprove)
  // Used in a batch only, where the row itself has to say what it does. Alone, the row is labelled
  // as the asset.
  const batchLabel = revokes ? ETranslations.transaction_revoke : ETranslations.transaction_approve
  const approval: TxDisplayApprove = {
    type: EParseTxComponentType.Approve,
    label: translate(isMultiTxs ? batchLabel : ETranslations.global_asset),
    token: { info: { symbol, name, address: tokenIdOnNetwork, isNative: false, decimals, logoURI: icon } },
    amountParsed: amount,
    isInfiniteAmount,
    isEditable: !revokes && !isMultiTxs,
    networkId,
  }
  // Returns before the spender is added, so a batched approval stays one row.
  if (isMultiTxs) return [approval]

  const spenderLabel = revokes ? ETranslations.sig_revoke_from_label : ETranslations.sig_approve_to_label
  return [approval, buildAddressComponent({ label: spenderLabel, address: spender, isNavigable: true })]
}
