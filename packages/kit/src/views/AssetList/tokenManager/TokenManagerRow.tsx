import { Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { useNetwork } from '@kit/hooks/useNetwork'
import type { ManagedToken } from './listManagedTokens'

type TokenManagerRowProps = ManagedToken & { isAllNetworks: boolean; onToggle: () => unknown }

export function TokenManagerRow({ token, isListed, isAllNetworks, onToggle }: TokenManagerRowProps) {
  const { symbol, name, logoURI, networkId, isNative } = token
  const network = useNetwork({ networkId })
  return (
    <ListItem
      renderAvatar={
        <Token
          tokenImageUri={logoURI}
          symbol={symbol}
          networkId={networkId}
          showNetworkIcon={isAllNetworks}
        />
      }
      title={symbol}
      subtitle={isAllNetworks && network ? `${name} · ${network.name}` : name}
      titleProps={{ numberOfLines: 1 }}
      subtitleProps={{ numberOfLines: 1 }}
    >
      {/* Fees are paid with it. */}
      {!isNative && <Switch aria-label={symbol} value={isListed} onChange={onToggle} />}
    </ListItem>
  )
}
