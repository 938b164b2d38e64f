import { ETransactionType } from '@shared/enums/transactionType'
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
  decodedTx: { actions },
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
  const [transfer] = actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
  if (!transfer) return { type: ETransactionType.CONTRACT_INTERACTION }
  const { symbol, icon: logoURI, amount } = transfer
  return { type: ETransactionType.SEND, token: { symbol, logoURI }, amount }
}
