import { Stack } from '@components/index'
import { MarketTradingView } from '@kit/views/Market/MarketDetailV2/components/MarketTradingView'
import { MarketDetail } from '@kit/views/Market/MarketDetailV2/MarketDetail'
import type { MarketTokenDetail } from '@shared/types/marketToken'

const renderChart = ({ networkId, address, symbol }: MarketTokenDetail) => (
  <Stack height={360}>
    <MarketTradingView networkId={networkId} tokenAddress={address} tokenSymbol={symbol} decimal={2} />
  </Stack>
)

/** With the figures of the local exchange. */
export default function MarketDetailStory() {
  return (
    <Stack mx={-20} height={1400}>
      <MarketDetail
        networkId="evm--31337"
        tokenAddress="0x0b095bc503caee9c560e6f58da009fad276d4123"
        isNative={false}
        renderChart={renderChart}
      />
    </Stack>
  )
}
