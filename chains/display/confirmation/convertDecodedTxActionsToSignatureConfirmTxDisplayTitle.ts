import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { getStakingActionLabel } from './getStakingActionLabel'
import { hasEarnOrder } from './hasEarnOrder'
import { isRevoke } from './isRevoke'
import { translate } from './translate'

type Params = { decodedTxs: Pick<DecodedTx, 'actions' | 'isPsbt'>[]; unsignedTxs: UnsignedTx[] }

/** Names a whole confirmation. A swap or an earn order wins over the approvals that it needs. */
export function convertDecodedTxActionsToSignatureConfirmTxDisplayTitle({
  decodedTxs,
  unsignedTxs,
}: Params): string {
  const swapInfo = unsignedTxs.find((tx) => tx.swapInfo)?.swapInfo
  if (swapInfo) {
    const { sender, receiver } = swapInfo
    const isBridge = sender.accountInfo.networkId !== receiver.accountInfo.networkId
    return translate(isBridge ? ETranslations.swap_page_bridge : ETranslations.swap_page_swap)
  }

  const stakingInfo = unsignedTxs.find((tx) => tx.stakingInfo)?.stakingInfo
  if (stakingInfo && hasEarnOrder(decodedTxs)) return getStakingActionLabel({ stakingInfo })

  for (const action of decodedTxs[0]?.actions ?? []) {
    const title = getActionTitle(action)
    if (title) return translate(title)
  }
  const isPsbt = decodedTxs[0]?.isPsbt
  return translate(isPsbt ? ETranslations.dapp_psbt_title : ETranslations.transaction__contract_interaction)
}

function getActionTitle(action: DecodedTxAction): ETranslations | undefined {
  const { type, assetTransfer, tokenApprove, functionCall } = action
  if (type === EDecodedTxActionType.ASSET_TRANSFER && assetTransfer) {
    const hasSends = assetTransfer.sends.length > 0
    const hasReceives = assetTransfer.receives.length > 0
    if (hasSends === hasReceives) return undefined
    return hasSends ? ETranslations.global_send : ETranslations.global_receive
  }
  if (type === EDecodedTxActionType.TOKEN_APPROVE && tokenApprove) {
    return isRevoke(tokenApprove) ? ETranslations.sig_revoke_approval_label : ETranslations.sig_approval_label
  }
  if (type === EDecodedTxActionType.FUNCTION_CALL && functionCall) {
    return ETranslations.transaction__contract_interaction
  }
  return undefined
}
