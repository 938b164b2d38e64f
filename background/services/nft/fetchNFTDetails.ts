/*
 * Asks the server about several NFTs in one request, and brings their traits into one form before
 * it returns them.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { buildNftId } from '@shared/nfts/nftIds'
import type { NftDetails } from '@shared/types/nftDetails'
import { getApiAccount } from '../account/queries/getApiAccount'
import { normalizeTraits } from './normalizeTraits'

/** What NFTs are, and how many of each the account has. Unknown ones are left out. */
export async function fetchNFTDetails({
  backgroundApi,
  accountId,
  networkId,
  nfts,
}: {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  nfts: { collectionAddress: string; itemId?: string }[]
}): Promise<NftDetails[]> {
  const account = await getApiAccount({ backgroundApi, accountId, networkId })
  const nftIds = nfts.map(buildNftId)
  const details = await backgroundApi.callServer('fetchNftDetails', { ...account, nftIds }, { accountId })
  // The answer can be shorter than `nfts`, so entries have to be matched by their ids and not by
  // position.
  return details.map(normalizeTraits)
}
