/*
 * Draws the row of a coin with its price and the change within a day. No contract address is
 * involved: `nativeOf`, where it is set, tells the icon both the network and that the coin is
 * native there.
 */
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Token } from '@kit/components/Token/Token'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import type { MarketCoin } from '@shared/types/marketCoin'
import { PriceColumn } from './PriceColumn'

type UniversalSearchMarketTokenItemProps = { coin: MarketCoin; onPress: () => void }

/**
 * The title gets the cleaned symbol, the icon the symbol as it came.
 */
export const UniversalSearchMarketTokenItem = ({ coin, onPress }: UniversalSearchMarketTokenItemProps) => (
  <ListItem
    role="button"
    renderAvatar={
      <Token
        tokenImageUri={coin.image}
        symbol={coin.symbol}
        networkId={coin.nativeOf}
        isNative={coin.nativeOf !== undefined}
      />
    }
    title={cleanTokenSymbol(coin.symbol)}
    titleProps={{ numberOfLines: 1, maxWidth: '100%' }}
    subtitle={coin.name}
    subtitleProps={{ numberOfLines: 1, maxWidth: '100%' }}
    onPress={onPress}
  >
    <PriceColumn price={coin.price} change={coin.priceChangePercentage24H} />
  </ListItem>
)
