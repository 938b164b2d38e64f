/*
 * Draws the card of one position: the amount and its worth, then badges for its status, then the
 * facts about its lock. getBabylonPortfolioTags decides which badges there are; the card finds the
 * colour of each in badgeTypes and the text in useBabylonStatusMap. A new tag therefore needs an
 * entry in both maps to get its own look and wording.
 */
import { useIntl } from 'react-intl'
import { Badge, IconButton, SizableText, XStack, YStack, type BadgeType } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { Token } from '@kit/components/Token/Token'
import { openTransactionDetailsUrl } from '@kit/utils/openExplorer'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EarnPortfolioItem } from '@shared/types/earn'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { getBabylonPortfolioTags } from './babylonStatus'
import { useBabylonStatusMap } from './useBabylonStatusMap'

type PortfolioItemProps = { item: EarnPortfolioItem; network: ServerNetwork | undefined; symbol: string }

/**
 * Partial, because a tag may lack an entry: claimed has none, so its Badge gets an undefined
 * badgeType.
 */
const badgeTypes: Partial<Record<string, BadgeType>> = {
  active: 'success',
  claimable: 'success',
  withdraw_requested: 'warning',
  overflow: 'critical',
  local_pending_activation: 'info',
}

/**
 * The value may shrink, so that a long one gives way within the row and stays aligned to the
 * right.
 */
const Fact = ({ name, value }: { name: string; value: string }) => (
  <XStack justifyContent="space-between" gap="$4">
    <SizableText color="$textSubdued">{name}</SizableText>
    <SizableText size="$bodyMdMedium" textAlign="right" flexShrink={1}>
      {value}
    </SizableText>
  </XStack>
)

/** One position: how much, how it stands, and how long it is bound. */
export function PortfolioItem({ item, network, symbol }: PortfolioItemProps) {
  const { formatMessage } = useIntl()
  // A tag that this map doesn't know is shown under its raw name.
  const words = useBabylonStatusMap()
  const { txId, amount, fiatValue, lockBlocks, startTime, endTime } = item
  const networkId = network?.id ?? ''
  // Without a network the comparison is with undefined and can't hold, so the token counts as not
  // native and its network icon is asked for. If the network's own symbol is BTC, a BTC position
  // is native and goes without that icon.
  const isNative = symbol === network?.symbol
  // Both dates are written as days, without the time.
  const writeDay = (time: number) => formatDate(time, { hideTimeForever: true })
  // Parts without data are left out. The explorer button needs both a txId and the network's
  // explorerURL, so a position that has no transaction yet has no button. The block of facts
  // appears as soon as one of the three is there: with lockBlocks at 0 and only an endTime, it has
  // the single row for the end of the lock.
  return (
    <YStack mx="$5" p="$4" gap="$4" borderRadius="$4" bg="$bgSubdued">
      <XStack alignItems="center" gap="$3">
        <Token symbol={symbol} networkId={networkId} isNative={isNative} showNetworkIcon={!isNative} />
        <YStack flex={1} minWidth={0}>
          <NumberSizeableTextWrapper
            hideValue
            size="$headingMd"
            formatter="balance"
            formatterOptions={{ tokenSymbol: symbol }}
          >
            {amount}
          </NumberSizeableTextWrapper>
          {fiatValue && (
            <Currency hideValue color="$textSubdued">
              {fiatValue}
            </Currency>
          )}
        </YStack>
        {txId && network?.explorerURL && (
          <IconButton
            icon="OpenOutline"
            title={formatMessage({ id: ETranslations.global_view_in_blockchain_explorer })}
            variant="tertiary"
            size="small"
            onPress={() => openTransactionDetailsUrl({ networkId, txid: txId })}
          />
        )}
      </XStack>
      <XStack gap="$2" flexWrap="wrap">
        {getBabylonPortfolioTags(item).map((tag) => (
          <Badge key={tag} badgeType={badgeTypes[tag]}>
            {words[tag] ?? tag}
          </Badge>
        ))}
      </XStack>
      {(lockBlocks > 0 || startTime || endTime) && (
        <YStack gap="$2">
          {startTime && (
            <Fact name={formatMessage({ id: ETranslations.earn_staked_on })} value={writeDay(startTime)} />
          )}
          {endTime && (
            <Fact name={formatMessage({ id: ETranslations.earn_locked_until })} value={writeDay(endTime)} />
          )}
          {lockBlocks > 0 && (
            <Fact
              name={formatMessage({ id: ETranslations.earn_lock_period })}
              value={formatMessage({ id: ETranslations.earn_number_of_blocks }, { number: lockBlocks })}
            />
          )}
        </YStack>
      )}
    </YStack>
  )
}
