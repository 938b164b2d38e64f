import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { KelvraInternalError } from '@shared/errors'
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
  tokenDetails?: TokenDetail
  nftDetails?: NftDetails
  /** A part of the balance may not be spendable, which the page explains. */
  hasFrozenBalance: boolean
}

export async function loadSendDetails({ token, nft, ...account }: SendSubject): Promise<SendDetails> {
  const { serviceNFT, serviceSend, serviceToken } = backgroundApiProxy
  const { networkId } = account
  if (nft) {
    const [nftDetails] = await serviceNFT.fetchNFTDetails({ ...account, nfts: [nft] })
    return { nftDetails, hasFrozenBalance: await serviceSend.getFrozenBalanceSetting({ networkId }) }
  }
  if (!token) throw new KelvraInternalError('token and nft info are both missing.')
  const [tokenDetails] = await serviceToken.fetchTokensDetails({
    ...account,
    contractList: [token.address],
    withFrozenBalance: true,
    withCheckInscription: await shouldCheckInscriptions(account),
  })
  const hasFrozenBalance = await serviceSend.getFrozenBalanceSetting({ networkId, tokenDetails })
  return { tokenDetails, hasFrozenBalance }
}
