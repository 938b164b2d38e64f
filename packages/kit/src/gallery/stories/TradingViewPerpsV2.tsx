/*
 * Lets one switch the symbol of the perpetuals chart and send it a simulated trade. The chosen
 * symbol is the only thing that changes: it marks its button and goes both to the chart and into
 * the trade event.
 */
import { createStore } from 'jotai'
import { useState } from 'react'
import { Layout } from '@components/gallery/Layout'
import { Button, SizableText, Stack, XStack, YStack } from '@components/index'
import { simulateTradeEvent, TradingViewPerpsV2 } from '@kit/components/TradingView/TradingViewPerpsV2'
import { ProviderJotaiContextHyperliquid } from '@kit/states/jotai/contexts/perps'

const symbols = ['BTC', 'ETH', 'SOL']
/**
 * Shared by the chart and the simulated trade, so the event concerns the same user that the chart
 * was given.
 */
const userAddress = '0x5aaeb6053f3e94c9b9a09f33669435e7ef1beaed'

function Demo() {
  // Passes the function itself, so React calls it once per mount. Creating the store in the render
  // body instead would give the provider a new, empty one each time the symbol changes.
  const [store] = useState(createStore)
  const [symbol, setSymbol] = useState('BTC')
  return (
    <ProviderJotaiContextHyperliquid store={store}>
      <YStack gap="$4">
        <XStack gap="$2" justifyContent="center">
          {symbols.map((item) => (
            <Button
              key={item}
              size="small"
              variant={item === symbol ? 'primary' : 'secondary'}
              onPress={() => setSymbol(item)}
            >
              {item}
            </Button>
          ))}
        </XStack>
        <SizableText textAlign="center">Current Symbol: {symbol}</SizableText>
        <Stack width="100%" height={500}>
          <TradingViewPerpsV2 symbol={symbol} userAddress={userAddress} />
        </Stack>
        <Button onPress={() => simulateTradeEvent({ symbol, userAddress })}>simulateTradeEvent</Button>
      </YStack>
    </ProviderJotaiContextHyperliquid>
  )
}

export default function TradingViewPerpsV2Gallery() {
  return (
    <Layout
      componentName="TradingViewPerpsV2"
      getFilePath={() => 'packages/kit/src/gallery/stories/TradingViewPerpsV2.tsx'}
      elements={[{ title: 'Perps Trading View - Symbol切换测试', element: Demo }]}
    />
  )
}
