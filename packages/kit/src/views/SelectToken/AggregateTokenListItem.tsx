import { YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { TokenBalanceView } from '@kit/components/TokenListView/TokenBalanceView'
import { TokenValueView } from '@kit/components/TokenListView/TokenValueView'
import { useNetwork } from '@kit/hooks/useNetwork'
import type { AccountToken } from '@shared/types/serverToken'

type AggregateTokenListItemProps = { token: AccountToken; onPress: () => unknown }

/** An asset on one of its networks. */
export function AggregateTokenListItem({ token, onPress }: AggregateTokenListItemProps) {
  const { $key, logoURI, symbol, networkId } = token
  const network = useNetwork({ networkId })
  return (
    <ListItem
      role="button"
      renderAvatar={<Token tokenImageUri={logoURI} symbol={symbol} networkId={networkId} showNetworkIcon />}
      title={network?.name ?? token.networkName}
      subtitle={symbol}
      onPress={onPress}
    >
      <YStack alignItems="flex-end">
        <TokenBalanceView $key={$key} symbol="" size="$bodyLgMedium" hideValue />
        <TokenValueView $key={$key} color="$textSubdued" hideValue />
      </YStack>
    </ListItem>
  )
}
