/*
 * Shows a coin as a list row, joining the network's name and the account's balance from the two
 * surrounding contexts; it needs a TokenDataContainer above it.
 */
import { TokenListItem } from '@kit/components/TokenListItem/TokenListItem'
import type { FiatToken } from '@shared/types/fiatCrypto'
import { useGetNetwork } from './NetworkContainer'
import { useTokenData } from './TokenDataContainer'

export function ListItemFiatToken({
  item,
  onPress,
}: {
  item: FiatToken
  onPress: (item: FiatToken) => unknown
}) {
  // Undefined until the networks have been looked up; the row shows the coin's own name until
  // then.
  const network = useGetNetwork(item)
  const { findBalance } = useTokenData()
  return (
    <TokenListItem
      token={item}
      tokenImageSrc={item.logoURI}
      tokenSymbol={item.symbol}
      // On several networks, the coins may go by one name.
      tokenName={network?.name ?? item.name}
      balance={findBalance(item)}
      onPress={() => onPress(item)}
    />
  )
}
