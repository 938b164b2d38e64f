import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { buildNftId } from '@shared/nfts/nftIds'
import { takeOffWaiting } from '@shared/tokens/takeOffWaiting'
import type { NftDetails } from '@shared/types/nftDetails'

type OwnedNft = {
  /** The amount is without what is on its way out. Missing where nobody knows the NFT. */
  nft?: NftDetails
  /** How many are on their way out, if any. */
  waiting?: string
}

/** What an NFT is, and how many of it the account can still send. */
export async function loadOwnedNft({
  nft,
  ...account
}: {
  accountId: string
  networkId: string
  nft: { collectionAddress: string; itemId: string }
}): Promise<OwnedNft> {
  const { serviceJournal, serviceNFT } = backgroundApiProxy
  const spends = await serviceJournal.fetchWaitingSpends(account)
  const [found] = await serviceNFT.fetchNFTDetails({ ...account, nfts: [nft] })
  if (!found) return {}
  const { networkId } = account
  const { amount: balance = '1' } = found
  // On Solana, each has a contract of its own, and payments name nothing else.
  const address = nft.itemId && nft.itemId in spends ? nft.itemId : buildNftId(nft)
  const { left, taken } = takeOffWaiting({ networkId, address, balance, spends })
  return taken === '0' ? { nft: found } : { nft: { ...found, amount: left }, waiting: taken }
}
