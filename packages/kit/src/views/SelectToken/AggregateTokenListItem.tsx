/*
 * Draws one row for a token on a particular network: the network's name is the title, and the
 * token's symbol stands beneath it. The views for balance, value and account creation get only the
 * token's $key and find their data by it.
 */
import { YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { CreateAccountView } from '@kit/components/TokenListView/CreateAccountView'
import { TokenBalanceView } from '@kit/components/TokenListView/TokenBalanceView'
import { TokenValueView } from '@kit/components/TokenListView/TokenValueView'
import { useNetwork } from '@kit/hooks/useNetwork'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { UnheldToken } from '@shared/types/aggregateToken'

type AggregateTokenListItemProps = { token: UnheldToken; isHeld: boolean; onPress: () => unknown }

/** An asset on one of its networks. */
export function AggregateTokenListItem({ token, isHeld, onPress }: AggregateTokenListItemProps) {
  const { $key, logoURI, symbol, address, isNative, networkId } = token
  // The network may be missing, and then the row has no title.
  const network = useNetwork({ networkId })
  // Balance and value appear only for a held token, and the balance leaves its symbol blank
  // because the subtitle already shows it. The view for creating an account is mounted in either
  // case.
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
      title={network?.name}
      subtitle={cleanTokenSymbol(symbol)}
      onPress={onPress}
    >
      {isHeld && (
        <YStack alignItems="flex-end">
          <TokenBalanceView $key={$key} symbol="" size="$bodyLgMedium" hideValue />
          <TokenValueView $key={$key} color="$textSubdued" hideValue />
        </YStack>
      )}
      <CreateAccountView $key={$key} networkId={networkId} />
    </ListItem>
  )
}
