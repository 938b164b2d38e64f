import { YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { TokenBalanceView } from '@kit/components/TokenListView/TokenBalanceView'
import { TokenValueView } from '@kit/components/TokenListView/TokenValueView'
import { useNetwork } from '@kit/hooks/useNetwork'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { AccountToken } from '@shared/types/serverToken'

type AggregateTokenListItemProps = { token: AccountToken; onPress: () => unknown }

/** An asset on one of its networks. */
export function AggregateTokenListItem({ token, onPress }: AggregateTokenListItemProps) {
  const { $key, logoURI, symbol, address, isNative, networkId } = token
  const network = useNetwork({ networkId })
  return (
    <ListItem
      role="button"
      renderAvatar={
        <Token
          tokenImageUri={logoURI}
          symbol={symbol}
          tokenAddress={address}
          isNative={isNative}
          networkId={networkId}
          showNetworkIcon
        />
      }
      title={network?.name ?? token.networkName}
      subtitle={cleanTokenSymbol(symbol)}
      onPress={onPress}
    >
      <YStack alignItems="flex-end">
        <TokenBalanceView $key={$key} symbol="" size="$bodyLgMedium" hideValue />
        <TokenValueView $key={$key} color="$textSubdued" hideValue />
      </YStack>
    </ListItem>
  )
}
