import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import type { NftDetails } from '@shared/types/nftDetails'

export const NftRow = ({ nftDetails: { metadata, itemId } }: { nftDetails: NftDetails }) => (
  <ListItem
    mx={0}
    px={0}
    renderAvatar={<Token isNFT size="lg" tokenImageUri={metadata?.image} />}
    title={metadata?.name ?? `#${itemId}`}
    subtitle={metadata?.name && `#${itemId}`}
  />
)
