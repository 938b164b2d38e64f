/*
 * Draws one token of the manager with its icon, symbol and name, and a switch for whether it is
 * listed. The switch takes its value from isListed and passes a press on to onToggle, so the row
 * itself never decides or stores anything. Native tokens get no switch.
 */
import { Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { TokenNameView } from '@kit/components/TokenListView/TokenNameView'
import { useNetwork } from '@kit/hooks/useNetwork'
import { cleanTokenName, cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { ManagedToken } from './listManagedTokens'

type TokenManagerRowProps = ManagedToken & { isAllNetworks: boolean; onToggle: () => unknown }

export function TokenManagerRow({ token, isListed, isAllNetworks, onToggle }: TokenManagerRowProps) {
  const { address, logoURI, networkId, isNative } = token
  // Cleaned for display only; the token itself keeps its texts.
  const symbol = cleanTokenSymbol(token.symbol)
  const name = cleanTokenName(token.name)
  // The network may be missing, and the subtitle is then the name alone. Otherwise, with all
  // networks, a token Coin on a network Net reads Coin · Net.
  const network = useNetwork({ networkId })
  return (
    <ListItem
      renderAvatar={
        <Token
          tokenImageUri={logoURI}
          symbol={symbol}
          tokenAddress={address}
          isNative={isNative}
          networkId={networkId}
          showNetworkIcon={isAllNetworks}
        />
      }
      title={
        <TokenNameView
          name={symbol}
          networkId={networkId}
          address={isNative ? undefined : address}
          textProps={{ size: '$bodyLgMedium' }}
        />
      }
      subtitle={isAllNetworks && network ? `${name} · ${network.name}` : name}
      subtitleProps={{ numberOfLines: 1 }}
    >
      {/* Fees are paid with it. */}
      {!isNative && <Switch size="small" aria-label={symbol} value={isListed} onChange={onToggle} />}
    </ListItem>
  )
}
