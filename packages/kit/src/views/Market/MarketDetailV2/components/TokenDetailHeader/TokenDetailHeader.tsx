import { useIntl } from 'react-intl'
import { Dialog, IconButton, SizableText, Skeleton, Stack, XStack, YStack } from '@components/index'
import { Address } from '@kit/components/Address/Address'
import { Token } from '@kit/components/Token/Token'
import { useNetwork } from '@kit/hooks/useNetwork'
import { safeParseURL } from '@shared/links/safeParseURL'
import { ETranslations } from '@shared/locale/ETranslations'
import { cleanTokenName, cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { CommunityRecognizedBadge } from '../../../components/CommunityRecognizedBadge'
import { PriceHeading } from '../../../components/PriceHeading'
import { useTokenDetail } from '../../hooks'
import { useTokenDetailHeaderLeftActions } from './useTokenDetailHeaderLeftActions'

/** As high as what takes its place. */
const TokenDetailHeaderSkeleton = ({ hasLinks }: { hasLinks: boolean }) => (
  <YStack px="$5" pt="$1" gap="$1">
    <Skeleton.Heading3Xl />
    {hasLinks && (
      <Stack height="$8" justifyContent="center">
        <Skeleton.BodyMd />
      </Stack>
    )}
  </YStack>
)

/** Which token the page is about. */
export function TokenIdentity() {
  const { tokenDetail } = useTokenDetail()
  if (!tokenDetail) return <Stack flex={1} minHeight="$10" />
  const { symbol, name, networkId, address, isNative, logoUrl, communityRecognized } = tokenDetail
  return (
    <XStack flex={1} alignItems="center" gap="$3">
      {/* At 200% zoom the room is for the name: it tells what is bought. */}
      <Stack flexShrink={0} $xs={{ display: 'none' }}>
        <Token
          size="md"
          tokenImageUri={logoUrl}
          symbol={symbol}
          tokenAddress={address}
          isNative={isNative}
          networkId={networkId}
          showNetworkIcon
        />
      </Stack>
      <YStack flex={1}>
        <XStack alignItems="center" gap="$1">
          <SizableText role="heading" aria-level={1} size="$headingMd" flexShrink={1} numberOfLines={1}>
            {cleanTokenSymbol(symbol)}
          </SizableText>
          {communityRecognized && <CommunityRecognizedBadge />}
        </XStack>
        <SizableText size="$bodySm" color="$textSubdued" numberOfLines={1}>
          {cleanTokenName(name)}
        </SizableText>
      </YStack>
    </XStack>
  )
}

/** Whoever lists a token says where its links lead: it may be the wallet itself, or another app. */
const readSite = (address = '') => {
  const site = safeParseURL(address)
  return site?.protocol === 'https:' ? site.host : undefined
}
const isX = (host = '') => /^(www\.|mobile\.)?(x|twitter)\.com$/.test(host)

/** The ways to the token's contract and to what others say of it. A network's coin has none. */
function TokenLinks() {
  const { formatMessage } = useIntl()
  const { tokenDetail, networkId } = useTokenDetail()
  const { explorerURL } = useNetwork({ networkId }) ?? {}
  const actions = useTokenDetailHeaderLeftActions({ tokenDetail, networkId })
  if (!tokenDetail?.address) return null
  const { website, twitter } = tokenDetail.extraData ?? {}
  const site = readSite(website)
  const offerWebsite = () =>
    Dialog.show({
      title: formatMessage({ id: ETranslations.market_official_website }),
      description: site,
      onConfirmText: formatMessage({ id: ETranslations.scan_open_link }),
      onConfirm: actions.handleOpenWebsite,
    })
  const links = [
    ['Copy3Outline', ETranslations.global_copy_token_contract, actions.handleCopyAddress, true],
    [
      'OpenOutline',
      ETranslations.global_view_in_blockchain_explorer,
      actions.handleOpenContractAddress,
      explorerURL,
    ],
    ['GlobusOutline', ETranslations.market_official_website, offerWebsite, site],
    ['PeopleOutline', ETranslations.market_on_x, actions.handleOpenTwitter, isX(readSite(twitter))],
    ['SearchOutline', ETranslations.market_search_on_x, actions.handleOpenXSearch, true],
  ] as const
  return (
    <XStack px="$5" alignItems="center" gap="$1">
      <Address isShort address={tokenDetail.address} networkId={networkId} mr="$1" />
      {links.map(
        ([icon, id, onPress, isThere]) =>
          isThere && (
            <IconButton
              key={icon}
              icon={icon}
              title={formatMessage({ id })}
              variant="tertiary"
              size="small"
              iconColor="$iconSubdued"
              onPress={onPress}
            />
          ),
      )}
    </XStack>
  )
}

/** What the token costs, and where more is to be found. */
export function TokenDetailHeader() {
  const { tokenDetail, tokenAddress } = useTokenDetail()
  if (!tokenDetail) return <TokenDetailHeaderSkeleton hasLinks={tokenAddress !== ''} />
  const { price, priceChange24hPercent } = tokenDetail
  return (
    <YStack pt="$1" gap="$1">
      <Stack px="$5">
        <PriceHeading price={price} change={priceChange24hPercent} />
      </Stack>
      <TokenLinks />
    </YStack>
  )
}
