/*
 * Finds the single title under which a confirmation shows all its transactions. Swap info on an
 * unsigned transaction decides first, then staking info that the decoded transactions bear out,
 * and last the actions of the first decoded transaction. Each of these actions is mapped to a
 * title or to undefined, and the list is then reduced to one title. Where no single title fits,
 * the general one for a PSBT or a contract interaction stands in.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { ETranslations } from '@shared/locale/ETranslations'
import { findPerpMove, isPerpDepositSwap } from '@shared/perps/findPerpMove'
import type { DecodedTx, DecodedTxAction } from '@shared/types/decodedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { getStakingActionLabel } from './getStakingActionLabel'
import { hasEarnOrder } from './hasEarnOrder'
import { isRevoke } from './isRevoke'
import { translate } from './translate'

type Params = {
  decodedTxs: (Pick<DecodedTx, 'actions' | 'isPsbt'> & { networkId?: string })[]
  unsignedTxs: UnsignedTx[]
}

/** Names a whole confirmation. A swap or an earn order wins over the approvals that it needs. */
export function convertDecodedTxActionsToSignatureConfirmTxDisplayTitle({
  decodedTxs,
  unsignedTxs,
}: Params): string {
  const swapInfo = unsignedTxs.find((tx) => tx.swapInfo)?.swapInfo
  if (swapInfo) {
    if (isPerpDepositSwap(swapInfo)) return translate(ETranslations.transaction_deposit)
    const { sender, receiver } = swapInfo
    const isBridge = sender.accountInfo.networkId !== receiver.accountInfo.networkId
    return translate(isBridge ? ETranslations.swap_page_bridge : ETranslations.swap_page_swap)
  }

  const stakingInfo = unsignedTxs.find((tx) => tx.stakingInfo)?.stakingInfo
  // Staking info alone isn't enough: without a transfer marked as internal staking, the actions
  // below name the confirmation.
  if (stakingInfo && hasEarnOrder(decodedTxs)) return getStakingActionLabel({ stakingInfo })

  const [{ actions = [], isPsbt = false, networkId } = {}] = decodedTxs
  const other = isPsbt ? ETranslations.dapp_psbt_title : ETranslations.transaction__contract_interaction
  return translate(pickTitle(actions.map((action) => getActionTitle(action, networkId))) ?? other)
}

const harmless: readonly unknown[] = [
  ETranslations.transaction_receive,
  ETranslations.sig_revoke_approval_label,
  ETranslations.transaction_deposit,
]

/** A site could put what takes nothing, or a small payment, beside what may take all: they name the whole only alone. */
function pickTitle(titles: (ETranslations | undefined)[]): ETranslations | undefined {
  // An approval names the whole beside anything else: a send and an approval give the approval
  // title.
  if (titles.includes(ETranslations.sig_approval_label)) return ETranslations.sig_approval_label
  // An undefined title isn't harmless, so it stays in. A receive and a send give the send title,
  // but a receive and an unnamed action give undefined, and so does a send beside a contract call.
  const taking = titles.filter((title) => !harmless.includes(title))
  const [first, ...others] = taking.length > 0 ? taking : titles
  return others.every((title) => title === first) ? first : undefined
}

function getActionTitle(action: DecodedTxAction, networkId?: string): ETranslations | undefined {
  const { type, assetTransfer, tokenApprove, functionCall } = action
  if (type === EDecodedTxActionType.ASSET_TRANSFER && assetTransfer) {
    const hasSends = assetTransfer.sends.length > 0
    const hasReceives = assetTransfer.receives.length > 0
    // Both directions at once, or neither, can't be called a send or a receive.
    if (hasSends === hasReceives) return undefined
    // Has to come before the next line, which would call a deposit with sends a plain send.
    if (findPerpMove({ networkId, ...assetTransfer }) === 'deposit') return ETranslations.transaction_deposit
    return hasSends ? ETranslations.transaction_send : ETranslations.transaction_receive
  }
  if (type === EDecodedTxActionType.TOKEN_APPROVE && tokenApprove) {
    return isRevoke(tokenApprove) ? ETranslations.sig_revoke_approval_label : ETranslations.sig_approval_label
  }
  if (type === EDecodedTxActionType.FUNCTION_CALL && functionCall) {
    return ETranslations.transaction__contract_interaction
  }
  return undefined
}
