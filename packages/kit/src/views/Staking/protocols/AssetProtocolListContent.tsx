/*
 * Lists the products for a token as pressable rows, in the order given. AssetProtocolListContent
 * gets one open function from useOpenProtocol and binds it to the item of each row, so ProtocolRow
 * only draws and reports the press. What the provider's record lacks, such as a vault name or a
 * total, is left out of the row.
 */
import { BigNumber } from 'bignumber.js'
import { useIntl } from 'react-intl'
import { ListView, SizableText, XStack, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { ETranslations } from '@shared/locale/ETranslations'
import { toDecimal } from '@shared/numbers/toDecimal'
import { writePercent } from '@shared/numbers/writePercent'
import type { StakeProtocolListItem } from '@shared/types/earn'
import { ProviderTypeBadge } from '../components/ProviderTypeBadge'
import { capitalizeString } from '../helpers/earnTexts'
import { ProtocolPicture } from './ProtocolPicture'
import { keyOfProtocol, useOpenProtocol } from './useOpenProtocol'

type RowProps = { item: StakeProtocolListItem; onPress: () => void }

function ProtocolRow({ item, onPress }: RowProps) {
  const { formatMessage } = useIntl()
  // A provider without a rewardUnit has its rate labelled APR.
  const {
    name,
    type,
    totalFiatValue,
    aprWithoutFee,
    rewardUnit = 'APR',
    isStaking,
    vaultName,
  } = item.provider
  // Only a rate above 0 is shown. It is rounded half up to two decimals before it is written:
  // 3.455 becomes 3.46 and 3.454 becomes 3.45. As a decimal it is free of the binary rounding that
  // a plain number could bring in here.
  const rate = toDecimal(aprWithoutFee)
  // The right column doesn't shrink but ends at 45% of the row. The left one has a minWidth of 0,
  // so it can get narrower than its text, and a long vault name is cut to one line.
  return (
    <ListItem
      role="button"
      userSelect="none"
      renderAvatar={<ProtocolPicture {...item} />}
      renderItemText={
        <YStack flex={1} minWidth={0}>
          <XStack alignItems="center" columnGap="$2" flexWrap="wrap">
            <SizableText size="$bodyLgMedium">{capitalizeString(name)}</SizableText>
            <ProviderTypeBadge type={type} />
          </XStack>
          {vaultName && (
            <SizableText size="$bodyMd" color="$textSubdued" numberOfLines={1}>
              {vaultName}
            </SizableText>
          )}
          {totalFiatValue && (
            <Currency size="$bodyMd" color="$textSubdued" formatter="marketCap">
              {totalFiatValue}
            </Currency>
          )}
        </YStack>
      }
      onPress={onPress}
    >
      <YStack alignItems="flex-end" flexShrink={0} maxWidth="45%">
        {rate.gt(0) && (
          <SizableText size="$bodyLgMedium" fontVariant="tabular-nums">
            {`${writePercent(rate.toFixed(2, BigNumber.ROUND_HALF_UP))} ${rewardUnit}`}
          </SizableText>
        )}
        {isStaking && (
          <SizableText size="$bodyMd" color="$textInfo" textAlign="right">
            {formatMessage({ id: ETranslations.earn_currently_staking })}
          </SizableText>
        )}
      </YStack>
    </ListItem>
  )
}

type AssetProtocolListContentProps = { items: readonly StakeProtocolListItem[]; symbol: string }

export function AssetProtocolListContent({ items, symbol }: AssetProtocolListContentProps) {
  // The rows are keyed by keyOfProtocol, which includes the vault, so several vaults of one
  // provider stay separate rows.
  const open = useOpenProtocol(symbol)
  return (
    <ListView
      data={items}
      keyExtractor={keyOfProtocol}
      renderItem={({ item }) => <ProtocolRow item={item} onPress={() => open(item)} />}
    />
  )
}
