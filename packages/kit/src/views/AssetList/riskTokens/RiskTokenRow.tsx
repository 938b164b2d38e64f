/*
 * Draws one risky token with its icon, symbol, price and price change, and a button that shows it
 * on the home page or hides it there. The row keeps no state: the parent says whether the token is
 * blocked and handles both presses. The price views are given the token's $key rather than a
 * price.
 */
import { useIntl } from 'react-intl'
import { Button, XStack, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { TokenIconView } from '@kit/components/TokenListView/TokenIconView'
import { TokenNameView } from '@kit/components/TokenListView/TokenNameView'
import { TokenPriceChangeView } from '@kit/components/TokenListView/TokenPriceChangeView'
import { TokenPriceView } from '@kit/components/TokenListView/TokenPriceView'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountToken } from '@shared/types/serverToken'

type RiskTokenRowProps = {
  token: AccountToken
  /**
   * Passed on to the icon and the name; the network icon is asked for either way.
   */
  isAllNetworks: boolean
  /** It doesn't stand on the home page. */
  isBlocked: boolean
  onPress: () => unknown
  /**
   * Reports the press only. The button's text follows isBlocked, so it changes when the parent
   * hands down the new value.
   */
  onToggle: () => unknown
}

export function RiskTokenRow({ token, isAllNetworks, isBlocked, onPress, onToggle }: RiskTokenRowProps) {
  const { formatMessage } = useIntl()
  // The title is the symbol rather than the token's name, and a native token goes without an
  // address beside it.
  const { $key, networkId, address, isNative, logoURI, symbol, isAggregateToken } = token
  return (
    <ListItem onPress={onPress}>
      <TokenIconView
        $key={$key}
        icon={logoURI}
        symbol={symbol}
        address={address}
        isNative={isNative}
        networkId={networkId}
        isAllNetworks={isAllNetworks}
        showNetworkIcon
      />
      <YStack flex={1} minWidth={0}>
        <TokenNameView
          name={symbol}
          address={isNative ? undefined : address}
          networkId={networkId}
          isAllNetworks={isAllNetworks}
          isAggregateToken={isAggregateToken}
          textProps={{ size: '$bodyLgMedium' }}
        />
        <XStack gap="$1.5">
          <TokenPriceView $key={$key} size="$bodyMd" color="$textSubdued" />
          <TokenPriceChangeView $key={$key} size="$bodyMd" />
        </XStack>
      </YStack>
      <Button size="small" flexShrink={0} onPress={onToggle}>
        {formatMessage({
          id: isBlocked
            ? ETranslations.wallet_risk_assets_show_on_home
            : ETranslations.wallet_risk_assets_hide_on_home,
        })}
      </Button>
    </ListItem>
  )
}
