/*
 * Lays out the written part of an NFT's page from its props, with no state and no requests of its
 * own. The description and the traits come first and drop out when there are none. Below them a
 * wrapping row names the network, the token id and the collection. Names and trait texts pass
 * through cleanTokenName before they are shown, while the description is only cut to length.
 */
import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack } from '@components/index'
import { AddressInfoItem } from '@kit/components/InfoItem/AddressInfoItem'
import { InfoItem } from '@kit/components/InfoItem/InfoItem'
import { NetworkInfoItem } from '@kit/components/InfoItem/NetworkInfoItem'
import { ENFTType } from '@shared/enums/nftType'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import type { NftDetails, NftTrait } from '@shared/types/nftDetails'
import { writeTraitValue } from './writeTraitValue'

/**
 * Counted as slice counts, in UTF-16 units: of 2500 the first 2000 are shown, with no mark at the
 * cut.
 */
const longestDescription = 2000

/**
 * Two traits share a row, since each starts at half the width less room for the gap; with three,
 * flexGrow stretches the last over its whole row. The index is the key because two traits may have
 * the same type.
 */
const Traits = ({ traits }: { traits: NftTrait[] }) => (
  <XStack flexWrap="wrap" gap="$2">
    {traits.map((trait, at) => (
      <YStack
        key={at}
        flexGrow={1}
        flexBasis="calc(50% - 8px)"
        minWidth={0}
        px="$3"
        py="$2"
        borderRadius="$3"
        bg="$bgSubdued"
      >
        <SizableText size="$bodySm" color="$textSubdued">
          {cleanTokenName(trait.traitType)}
        </SizableText>
        <SizableText size="$bodyMdMedium">{cleanTokenName(writeTraitValue(trait))}</SizableText>
      </YStack>
    ))}
  </XStack>
)

/** What an NFT says of itself, and where it is found. */
export function CommonAssetContent({ nft, networkId }: { nft: NftDetails; networkId: string }) {
  // The default stands in only for an amount that is left out, so '0' stays '0'. It is shown for
  // ERC1155 alone, where one account can hold several of the same item.
  const { collectionAddress, collectionName, collectionType, itemId, amount = '1', metadata } = nft
  const { description, attributes = [] } = metadata ?? {}
  const { formatMessage } = useIntl()
  return (
    <YStack gap="$5">
      {description && (
        <SizableText size="$bodyMd" color="$textSubdued" whiteSpace="pre-wrap">
          {description.slice(0, longestDescription)}
        </SizableText>
      )}
      {attributes.length > 0 && (
        <YStack gap="$3">
          <SizableText role="heading" aria-level={3} size="$headingSm">
            {formatMessage({ id: ETranslations.nft_traits })}
          </SizableText>
          <Traits traits={attributes} />
        </YStack>
      )}
      <XStack flexWrap="wrap">
        <NetworkInfoItem networkId={networkId} />
        {collectionType === ENFTType.ERC1155 && (
          <InfoItem label={formatMessage({ id: ETranslations.nft_owned })} renderContent={amount} />
        )}
        <InfoItem label={formatMessage({ id: ETranslations.nft_token_id })} renderContent={itemId} showCopy />
        <AddressInfoItem
          label={formatMessage({ id: ETranslations.nft_collection })}
          address={collectionAddress}
          networkId={networkId}
          description={collectionName && cleanTokenName(collectionName)}
        />
      </XStack>
    </YStack>
  )
}
