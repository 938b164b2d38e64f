/*
 * Turns the route's network and tokenAddress into the props of MarketDetail and hands it the chart
 * and the trade panel to draw. Both are functions outside the component, so they stay the same
 * from one render to the next.
 */
import { Page, Stack } from '@components/index'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { MarketTokenParams } from '@shared/routes'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import { MarketTradingView } from './components/MarketTradingView'
import { MarketTradePanel } from './components/SwapPanel'
import { MarketDetail } from './MarketDetail'

const renderChart = ({ networkId, address, symbol }: MarketTokenDetail) => (
  <MarketTradingView networkId={networkId} tokenAddress={address} tokenSymbol={symbol} decimal={2} />
)

/**
 * Up to gtLg, display contents leaves the Stack without a box of its own, and the panel is laid
 * out straight in the column around it.
 */
const renderTradePanel = (token: MarketTokenDetail) => (
  <Stack display="contents" $gtLg={{ display: 'flex', px: '$5' }}>
    <MarketTradePanel token={token} />
  </Stack>
)

/** The page of a token as its address names it. */
export function MarketDetailPage({
  network,
  tokenAddress = '',
}: Pick<MarketTokenParams, 'network' | 'tokenAddress'>) {
  // A network that matches no preset's shortcode isn't refused: it is passed on as the id just as
  // it came.
  const preset = getPresetNetworks().find(({ shortcode }) => shortcode === network)
  return (
    <Page fullPage>
      <Page.Body>
        <MarketDetail
          networkId={preset?.id ?? network}
          tokenAddress={tokenAddress}
          isNative={tokenAddress === ''}
          renderChart={renderChart}
          renderTradePanel={renderTradePanel}
        />
      </Page.Body>
    </Page>
  )
}
