/*
 * Draws the row of a token that an account holds: its icon, symbol and name, and beside them how
 * much there is and what that is worth. How much of the amount is shown depends on `value`, which
 * may be missing, without a price or complete. Both numbers go through a wrapper with `hideValue`
 * set.
 */
import { YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { NumberSizeableTextWrapper } from '@kit/components/NumberSizeableTextWrapper/NumberSizeableTextWrapper'
import { TokenIconView } from '@kit/components/TokenListView/TokenIconView'
import { TokenNameView } from '@kit/components/TokenListView/TokenNameView'
import { useCurrencySymbol } from '@kit/hooks/useCurrencySymbol'
import { lacksPrice } from '@shared/tokens/lacksPrice'
import type { AccountToken, AccountTokenValue } from '@shared/types/serverToken'

type UniversalSearchAccountAssetItemProps = {
  token: AccountToken
  /** Missing while nobody knows how much there is. */
  value?: AccountTokenValue
  onPress: () => void
}

export function UniversalSearchAccountAssetItem({
  token,
  value,
  onPress,
}: UniversalSearchAccountAssetItemProps) {
  const currency = useCurrencySymbol()
  const { $key, symbol, commonSymbol, address, networkId, isNative, isAggregateToken, logoURI } = token
  // Shared by the icon and both lines of text, so that they can't disagree about the network.
  // `isAllNetworks` is set whichever network the token is on.
  const place = { networkId, isAggregateToken, isAllNetworks: true }
  // A missing `value` leaves the column out, while an empty balance in a known one shows as 0. The
  // worth needs a price above zero that `lacksPrice` doesn't rule out: a balance of 2 at a price
  // of 3 shows both lines, the same balance at a price of 0 only the first.
  return (
    <ListItem
      role="button"
      renderAvatar={
        <TokenIconView
          $key={$key}
          icon={logoURI}
          symbol={symbol}
          address={address}
          isNative={isNative}
          showNetworkIcon
          {...place}
        />
      }
      title={
        <TokenNameView
          name={(isAggregateToken && commonSymbol) || symbol}
          address={isNative ? undefined : address}
          textProps={{ size: '$bodyLgMedium' }}
          {...place}
        />
      }
      subtitle={
        <TokenNameView
          name={token.name}
          showNetworkName
          textProps={{ size: '$bodyMd', color: '$textSubdued' }}
          {...place}
        />
      }
      onPress={onPress}
    >
      {value && (
        <YStack alignItems="flex-end" flexShrink={0} maxWidth="50%">
          <NumberSizeableTextWrapper size="$bodyLgMedium" formatter="balance" hideValue numberOfLines={1}>
            {value.balanceParsed || '0'}
          </NumberSizeableTextWrapper>
          {value.price > 0 && !lacksPrice(value) && (
            <NumberSizeableTextWrapper
              size="$bodyMd"
              color="$textSubdued"
              formatter="value"
              formatterOptions={{ currency }}
              hideValue
              numberOfLines={1}
            >
              {value.fiatValue}
            </NumberSizeableTextWrapper>
          )}
        </YStack>
      )}
    </ListItem>
  )
}
