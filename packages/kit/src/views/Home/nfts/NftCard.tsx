/*
 * Draws one gallery tile: the picture with an optional count and network badge laid over it, and
 * two lines of text beneath. The name comes from `nameNft`, and the second line is worked out here
 * so that it adds something to the name or stays blank. The card holds no state, and a press goes
 * straight to the `onPress` of its owner.
 */
import { SizableText, Stack, YStack, listItemPressStyle } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'
import { NftPicture } from '@kit/components/NftPicture/NftPicture'
import { SHOW_NFT_AMOUNT_MAX } from '@shared/constants/assetLists'
import { nameNft } from '@shared/nfts/nameNft'
import { groupDigits } from '@shared/numbers/groupDigits'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import type { AccountNft } from '@shared/types/nftDetails'

/**
 * Only amounts above the cap are shortened to the cap and a plus sign. An amount equal to the cap
 * is still written in full.
 */
const writeCount = (amount: string) =>
  Number(amount) > SHOW_NFT_AMOUNT_MAX ? `${groupDigits(String(SHOW_NFT_AMOUNT_MAX))}+` : groupDigits(amount)

type NftCardProps = { nft: AccountNft; showNetwork: boolean; onPress: () => void }

/** One NFT of a gallery: its picture, and what it is beneath. */
export function NftCard({ nft, showNetwork, onPress }: NftCardProps) {
  const { amount = '1', collectionName, itemId, metadata, networkId } = nft
  const name = nameNft(nft)
  // The collection is named only where the NFT has a name of its own and the cleaned collection
  // name isn't empty. Otherwise the item id stands in, so item 42 gives `#42`. Where that equals
  // the name above, the render below leaves the line blank.
  const details = (metadata?.name && cleanTokenName(collectionName ?? '')) || `#${itemId}`
  return (
    <YStack role="button" p="$2" gap="$2" borderRadius="$4" {...listItemPressStyle} onPress={onPress}>
      <Stack>
        <NftPicture src={metadata?.image} />
        {amount !== '1' && (
          <SizableText
            position="absolute"
            right="$2"
            bottom="$2"
            px="$2"
            py="$0.5"
            borderRadius="$full"
            bg="$bgApp"
            size="$bodySmMedium"
            fontVariant="tabular-nums"
          >
            {`×${writeCount(amount)}`}
          </SizableText>
        )}
        {showNetwork && (
          <Stack position="absolute" left="$2" bottom="$2" p={2} borderRadius="$full" bg="$bgApp">
            <NetworkAvatar networkId={networkId} size="$4" />
          </Stack>
        )}
      </Stack>
      <YStack px="$1">
        <SizableText size="$bodyMdMedium" numberOfLines={1}>
          {name}
        </SizableText>
        <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1}>
          {details !== name && details}
        </SizableText>
      </YStack>
    </YStack>
  )
}
