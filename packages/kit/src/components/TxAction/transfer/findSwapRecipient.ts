import { isSameAddress } from '@shared/networks/foldAddressCase'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'

/** Somebody else whom the account has paid with a swap. Its own address on another network is named by its account. */
export function findSwapRecipient({
  accountAddress,
  receivingAddress: address,
  sender,
  receiver: { token, accountInfo },
}: SwapTxInfo): { address: string; networkId: string } | undefined {
  const { networkId } = token
  const isOwn =
    isSameAddress({ networkId, address, other: accountAddress }) ||
    (networkId !== sender.token.networkId && accountInfo.accountId !== '')
  return isOwn ? undefined : { address, networkId }
}
