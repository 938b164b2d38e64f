/*
 * Describes an earn order as at most two transfers: the deposit leaves the account, and what comes
 * back enters it. The recipient and call data are left out of the result, so a caller has to add
 * them before `buildAssetTransferAction` can sort the transfers.
 */
import { getStakingActionLabel } from '@chains/display/confirmation/getStakingActionLabel'
import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { StakingInfo } from '@shared/types/stakingInfo'
import type { AssetTransferParams } from './AssetTransferParams'

type StakedAmount = NonNullable<StakingInfo['send']>

/** What an earn order moves to its provider and back. */
export function buildStakingTransfers({
  stakingInfo,
  accountAddress,
}: {
  stakingInfo: StakingInfo
  accountAddress: string
}): Omit<AssetTransferParams, 'to' | 'data'> {
  const { send, receive, protocol, protocolLogoURI } = stakingInfo
  const transfer = (
    { token, amount }: StakedAmount,
    sides: { from: string; to: string },
  ): DecodedTxTransferInfo => ({
    ...sides,
    tokenIdOnNetwork: token.address,
    icon: token.logoURI ?? '',
    name: token.name ?? '',
    symbol: token.symbol,
    amount,
    isNFT: false,
    isNative: token.isNative,
  })
  // Either part of the order may be missing, and then its transfer is too. The provider's side
  // stays an empty string; the account's own address is on the other side.
  return {
    from: accountAddress,
    transfers: [
      ...(send ? [transfer(send, { from: accountAddress, to: '' })] : []),
      ...(receive ? [transfer(receive, { from: '', to: accountAddress })] : []),
    ],
    application: { name: protocol, icon: protocolLogoURI ?? '' },
    isInternalStaking: true,
    internalStakingLabel: getStakingActionLabel({ stakingInfo }),
  }
}
