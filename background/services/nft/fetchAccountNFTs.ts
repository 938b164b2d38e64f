import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { AccountNft } from '@shared/types/nftDetails'
import type { DBAccount } from '@shared/types/dbAccount'
import { getApiAccount } from '../account/queries/getApiAccount'
import { normalizeTraits } from './normalizeTraits'

export type AccountNftsQuery = {
  accountId: string
  networkId: string
  dbAccount?: DBAccount
  /** For the page after another one: what that gave as `next`. */
  cursor?: string
  /** The user asked for what is true now. */
  isManualRefresh?: boolean
  /** Keeps the page for the next time the account is shown. */
  saveToLocal?: boolean
}

/** One page of what an account has on one network. */
export async function fetchAccountNFTs({
  backgroundApi,
  signal,
  ...query
}: AccountNftsQuery & {
  backgroundApi: BackgroundApi
  signal: AbortSignal
}): Promise<{ data: AccountNft[]; next: string }> {
  const { accountId, networkId, dbAccount, cursor, isManualRefresh, saveToLocal } = query
  const owner = { accountId, networkId, dbAccount }
  const account = await getApiAccount({ ...owner, backgroundApi })
  const { data, next } = await backgroundApi.callServer(
    'fetchNftList',
    { ...account, cursor, isForceRefresh: isManualRefresh },
    { accountId, signal },
  )
  // What one maker wrote could else keep all lists from being stored.
  const nfts = data.map(normalizeTraits)
  if (saveToLocal) await backgroundApi.serviceNFT.updateAccountLocalNFTs({ ...owner, nfts })
  return { data: nfts.map((nft) => ({ ...nft, accountId, networkId })), next }
}
