/*
 * Condenses a sent transaction into the small description that the signature history stores. The
 * cases are tried in a fixed order and the first match returns: swap, staking and approval come
 * from what was known when the transaction was built, and what remains is judged by its decoded
 * transfers. A transaction without an outgoing transfer ends as a contract interaction.
 */
import { EEarnLabels } from '@shared/enums/earnLabels'
import { ETransactionType } from '@shared/enums/transactionType'
import { getMovedContract } from '@shared/nfts/nftIds'
import { findPerpMove } from '@shared/perps/findPerpMove'
import type { SendTxResult } from '@shared/types/sendTxResult'
import type { SignedTransactionData } from '@shared/types/signatureRecords'
import type { SwapSide } from '@shared/types/swapTxInfo'
import type { TokenInfo } from '@shared/types/tokenInfo'

/**
 * Picking the fields by name keeps whatever else a token carries out of the stored record.
 */
const describeToken = ({ symbol, logoURI, networkId, address, isNative }: TokenInfo) => ({
  symbol,
  logoURI,
  networkId,
  address,
  isNative,
})

/**
 * Swap tokens carry their address as `contractAddress`. It is set after the spread, so it wins
 * over an `address` the token may also have.
 */
const describeSide = ({ token, amount }: SwapSide) => ({
  token: describeToken({ ...token, address: token.contractAddress }),
  amount,
})

/** What the record says of a transaction. */
export function describeSignedTransaction({
  signedTx: { swapInfo, stakingInfo },
  decodedTx: { actions, networkId },
  approveInfo,
}: SendTxResult): SignedTransactionData {
  // The transaction's network is a default: it stands before the spread, so a token that names its
  // own network keeps it.
  const describeOwn = (token: TokenInfo) => describeToken({ networkId, ...token })
  if (swapInfo) {
    const { sender, receiver } = swapInfo
    return { type: ETransactionType.SWAP, send: describeSide(sender), receive: describeSide(receiver) }
  }
  if (stakingInfo) {
    const { label, send, receive } = stakingInfo
    // A side that is missing stays undefined, so the record can tell "nothing sent" from an amount
    // of zero.
    return {
      type: ETransactionType.EARN,
      label,
      send: send && { token: describeOwn(send.token), amount: send.amount },
      receive: receive && { token: describeOwn(receive.token), amount: receive.amount },
    }
  }
  if (approveInfo) {
    const { tokenInfo, amount, isMax = false } = approveInfo
    const token = tokenInfo ? describeOwn(tokenInfo) : { symbol: '' }
    return { type: ETransactionType.APPROVE, token, amount, isUnlimited: isMax }
  }
  // Actions that are no asset transfers add nothing. The first send describes the whole
  // transaction, even if there are several.
  const sends = actions.flatMap(({ assetTransfer }) => assetTransfer?.sends ?? [])
  const [transfer] = sends
  if (!transfer) return { type: ETransactionType.CONTRACT_INTERACTION }
  const { symbol, icon: logoURI, isNative, amount } = transfer
  const identity = {
    networkId: transfer.networkId ?? networkId,
    address: getMovedContract(transfer),
    isNative,
  }
  const sent = { token: { symbol, logoURI, ...identity }, amount }
  // This check gets the full list of sends, not just the first, and comes before SEND because such
  // a move would otherwise be recorded as a plain transfer.
  if (findPerpMove({ networkId, sends, receives: [] })) {
    return { type: ETransactionType.EARN, label: EEarnLabels.Stake, send: sent }
  }
  return { type: ETransactionType.SEND, ...sent }
}
