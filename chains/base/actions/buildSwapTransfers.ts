/*
 * Lists what a swap moves as transfers: fees in other tokens first, then the sold token, then the
 * bought one. Fees charged in the sold token are added to the sold amount and get no entry of
 * their own. The counterparty's address is left empty on each transfer.
 */
import { sumAmounts } from '@chains/display/actions/sumAmounts'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { SwapToken } from '@shared/types/swapToken'
import type { SwapTxInfo } from '@shared/types/swapTxInfo'
import type { AssetTransferParams } from './AssetTransferParams'

/** What a swap moves: the provider's own fees, what is sold, what is bought. */
export function buildSwapTransfers({
  sender,
  receiver,
  accountAddress,
  receivingAddress,
  swapBuildResData: {
    result: { info, fee },
  },
}: SwapTxInfo): Omit<AssetTransferParams, 'to' | 'data'> {
  const transfer = (
    { contractAddress, logoURI, name, symbol, isNative }: SwapToken,
    rest: { amount: string; from: string; to: string; networkId: string },
  ): DecodedTxTransferInfo => ({
    ...rest,
    tokenIdOnNetwork: contractAddress,
    icon: logoURI ?? '',
    name: name ?? '',
    symbol,
    isNFT: false,
    isNative,
  })
  const send = { from: accountAddress, to: '', networkId: sender.accountInfo.networkId }
  // Letter case is ignored, so a differently capitalized spelling of the sold token's address
  // still matches. Otherwise its fee would be listed apart from the sale.
  const isSold = (token: SwapToken) =>
    token.contractAddress.toLowerCase() === sender.token.contractAddress.toLowerCase()

  const fees = fee?.otherFeeInfos ?? []
  // Selling 100 with a fee of 0.5 in the same token gives one transfer of 100.5. A fee in another
  // token keeps its own line.
  const feesInSoldToken = fees.filter(({ token }) => isSold(token)).map(({ amount }) => amount)
  return {
    from: accountAddress,
    transfers: [
      ...fees
        .filter(({ token }) => !isSold(token))
        .map(({ token, amount }) => transfer(token, { ...send, amount })),
      transfer(sender.token, { ...send, amount: sumAmounts([sender.amount, ...feesInSoldToken]) }),
      transfer(receiver.token, {
        from: '',
        to: receivingAddress,
        amount: receiver.amount,
        networkId: receiver.accountInfo.networkId,
      }),
    ],
    application: { name: info.providerName, icon: info.providerLogo ?? '' },
    isInternalSwap: true,
    swapReceivedAddress: receivingAddress,
    swapReceivedNetworkId: receiver.token.networkId,
  }
}
