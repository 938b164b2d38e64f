/*
 * Shows an NFT as a row with its picture, name and number.
 */
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { nameNft } from '@shared/nfts/nameNft'
import type { NftDetails } from '@shared/types/nftDetails'

export function NftRow({ nftDetails }: { nftDetails: NftDetails }) {
  const { metadata, itemId } = nftDetails
  const name = nameNft(nftDetails)
  // The name can be this very text; the subtitle is then left out, so the number doesn't appear
  // twice.
  const id = `#${itemId}`
  return (
    <ListItem
      mx={0}
      px={0}
      renderAvatar={<Token isNFT size="lg" tokenImageUri={metadata?.image} />}
      title={name}
      subtitle={name === id ? undefined : id}
    />
  )
}
