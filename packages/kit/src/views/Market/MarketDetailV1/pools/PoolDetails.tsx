import { useIntl } from 'react-intl'
import { DescriptionList, NumberSizeableText, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ETranslations } from '@shared/locale/ETranslations'
import { ECopyFrom } from '@shared/logger/scopes/dexEnums'
import type { MarketPool } from '@shared/types/marketCoin'
import { MarketTokenAddress } from '../MarketTokenAddress'
import { PoolIdentity } from './PoolIdentity'

const { Item } = DescriptionList

/** All about one pool, for a dialog. */
export function PoolDetails({ pool, networkId }: { pool: MarketPool; networkId: string }) {
  const { formatMessage } = useIntl()
  const rows = [
    [ETranslations.dexmarket_liquidity, <Currency formatter="marketCap">{pool.liquidity}</Currency>],
    [ETranslations.dexmarket_volume, <Currency formatter="marketCap">{pool.volume24h}</Currency>],
    [ETranslations.market_trades, <NumberSizeableText>{pool.trade24hCount}</NumberSizeableText>],
  ] as const
  return (
    <YStack gap="$4">
      <PoolIdentity pool={pool} />
      <DescriptionList>
        {rows.map(([id, value]) => (
          <Item key={id}>
            <Item.Key>{formatMessage({ id })}</Item.Key>
            {value}
          </Item>
        ))}
      </DescriptionList>
      <MarketTokenAddress networkId={networkId} address={pool.address} copyFrom={ECopyFrom.Others} />
    </YStack>
  )
}
