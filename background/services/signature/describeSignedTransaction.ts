import { EEarnLabels } from '@shared/enums/earnLabels'
import { ETransactionType } from '@shared/enums/transactionType'
import { findPerpMove } from '@shared/perps/findPerpMove'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { SignedTransactionData } from '@shared/types/signatureRecords'

type Described = { token: { symbol: string; logoURI?: string }; amount: string }

const describeAmount = ({ token: { symbol, logoURI }, amount }: Described): Described => ({
  token: { symbol, logoURI },
  amount,
})

/** What the record says of a transaction. */
export function describeSignedTransaction({
  signedTx: { swapInfo, stakingInfo },
  decodedTx: { actions, networkId },
  approveInfo,
}: SendTxResult): SignedTransactionData {
  if (swapInfo) {
    const { sender, receiver } = swapInfo
    return { type: ETransactionType.SWAP, send: describeAmount(sender), receive: describeAmount(receiver) }
  }
  if (stakingInfo) {
    const { label, send, receive } = stakingInfo
    return {
      type: ETransactionType.EARN,
      label,
      send: send && describeAmount(send),
      receive: receive && describeAmount(receive),
    }
  }
  if (approveInfo) {
    const { tokenInfo, amount, isMax = false } = approveInfo
    const token = { symbol: tokenInfo?.symbol ?? '', logoURI: tokenInfo?.logoURI }
    return { type: ETransactionType.APPROVE, token, amount, isUnlimited: isMax }
  }
  const sends = actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
  const [transfer] = sends
  if (!transfer) return { type: ETransactionType.CONTRACT_INTERACTION }
  const { symbol, icon: logoURI, amount } = transfer
  const sent = { token: { symbol, logoURI }, amount }
  if (findPerpMove({ networkId, sends, receives: [] })) {
    return { type: ETransactionType.EARN, label: EEarnLabels.Stake, send: sent }
  }
  return { type: ETransactionType.SEND, ...sent }
}
