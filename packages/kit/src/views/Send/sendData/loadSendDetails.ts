import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { loadOwnedNft } from '@kit/utils/loadOwnedNft'
import { takeOffWaiting } from '@shared/tokens/takeOffWaiting'
import { KelvraInternalError } from '@shared/errors'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { NftDetails } from '@shared/types/nftDetails'
import type { TokenDetail } from '@shared/types/serverToken'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { shouldCheckInscriptions } from '../shouldCheckInscriptions'

/** What is sent, and from where: a token or an NFT. */
export type SendSubject = {
  accountId: string
  networkId: string
  token?: TokenInfo
  nft?: { collectionAddress: string; itemId: string }
}

export type SendDetails = {
  /** The balance is without what payments on their way take. */
  tokenDetails?: TokenDetail
  /** What they take of it, in token units or NFTs. */
  waiting?: string
  nftDetails?: NftDetails
  /** A part of the balance may not be spendable, which the page explains. */
  hasFrozenBalance: boolean
}

export async function loadSendDetails({ token, nft, ...account }: SendSubject): Promise<SendDetails> {
  const { serviceJournal, serviceSend, serviceToken } = backgroundApiProxy
  const { networkId } = account
  if (nft) {
    const { nft: nftDetails, waiting } = await loadOwnedNft({ ...account, nft })
    return { nftDetails, waiting, hasFrozenBalance: await serviceSend.getFrozenBalanceSetting({ networkId }) }
  }
  if (!token) throw new KelvraInternalError('token and nft info are both missing.')
  const spends = await serviceJournal.fetchWaitingSpends(account)
  const [wholeDetails] = await serviceToken.fetchTokensDetails({
    ...account,
    contractList: [token.address],
    withFrozenBalance: true,
    withCheckInscription: await shouldCheckInscriptions(account),
  })
  const hasFrozenBalance = await serviceSend.getFrozenBalanceSetting({
    networkId,
    tokenDetails: wholeDetails,
  })
  // Counted as nothing, it would forbid each payment.
  if (wholeDetails?.balanceParsed === undefined) return { hasFrozenBalance }

  const { info, price, balanceParsed: balance } = wholeDetails
  const address = info.isNative ? '' : info.address
  const { left, taken: waiting } = takeOffWaiting({ networkId, address, balance, spends })
  if (toDecimalOr(0, waiting).isZero()) return { tokenDetails: wholeDetails, hasFrozenBalance }
  const fiatValue = toDecimalOr(0, price).times(left).toFixed()
  return { tokenDetails: { ...wholeDetails, balanceParsed: left, fiatValue }, waiting, hasFrozenBalance }
}
