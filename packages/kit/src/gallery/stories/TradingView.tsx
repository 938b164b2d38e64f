/*
 * Embeds the trading chart for one fixed pair, BTC against USDT, at full width and a height of
 * 400. It has no state, and the callback for the end of loading does nothing.
 */
import { Layout } from '@components/gallery/Layout'
import { TradingView } from '@kit/components/TradingView'

export default function TradingViewGallery() {
  return (
    <Layout
      componentName="TradingView"
      getFilePath={() => 'packages/kit/src/gallery/stories/TradingView.tsx'}
      elements={[
        {
          title: '默认状态',
          element: (
            <TradingView
              baseToken="BTC"
              targetToken="USDT"
              identifier="binance"
              height={400}
              width="100%"
              decimal={8}
              onLoadEnd={() => undefined}
            />
          ),
        },
      ]}
    />
  )
}
