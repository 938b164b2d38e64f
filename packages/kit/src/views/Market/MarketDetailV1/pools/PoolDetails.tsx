/*
 * Lays out one pool for the dialog that the pool table opens: its identity, a list of liquidity,
 * volume and number of trades, and its address with a copy button. All figures come from the pool
 * passed in, so they stay as they were when the dialog opened.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { DescriptionList, NumberSizeableText, YStack } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { ETranslations } from '@shared/locale/ETranslations'
import { ECopyFrom } from '@shared/logger/scopes/dexEnums'
import type { MarketPool } from '@shared/types/marketCoin'
import { MarketTokenAddress } from '../MarketTokenAddress'
import { PoolIdentity } from './PoolIdentity'

const { Item } = DescriptionList

/**
 * Takes a translation id instead of a finished text and translates it itself, so PoolDetails needs
 * no hook of its own. The value is passed as children, since some figures are money and the count
 * of trades is a plain number.
 */
function Row({ name, children }: { name: ETranslations; children: ReactNode }) {
  const { formatMessage } = useIntl()
  return (
    <Item>
      <Item.Key>{formatMessage({ id: name })}</Item.Key>
      {children}
    </Item>
  )
}

/** All about one pool, for a dialog. */
export const PoolDetails = ({ pool, networkId }: { pool: MarketPool; networkId: string }) => (
  <YStack gap="$4">
    <PoolIdentity pool={pool} />
    <DescriptionList>
      <Row name={ETranslations.dexmarket_liquidity}>
        <Currency formatter="marketCap">{pool.liquidity}</Currency>
      </Row>
      <Row name={ETranslations.dexmarket_volume}>
        <Currency formatter="marketCap">{pool.volume24h}</Currency>
      </Row>
      <Row name={ETranslations.market_trades}>
        <NumberSizeableText>{pool.trade24hCount}</NumberSizeableText>
      </Row>
    </DescriptionList>
    <MarketTokenAddress networkId={networkId} address={pool.address} copyFrom={ECopyFrom.Others} />
  </YStack>
)
