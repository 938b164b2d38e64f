import { useState } from 'react'
import { Layout } from '@components/gallery/Layout'
import { YStack } from '@components/index'
import { BookSide } from '@kit/views/Perp/components/OrderBook/BookSide'
import { buildBookRows } from '@kit/views/Perp/components/OrderBook/buildBookRows'

const levelCount = 20

/** The best first. */
function generateSampleData(midPrice: number, step = 0.5) {
  const levels = Array.from({ length: levelCount }, (_, at) => {
    const distance = (at + 1) * step
    const sz = String(10 + 100 * Math.random())
    const build = (price: number) => ({ px: String(price), sz, n: 1 + Math.floor(5 * Math.random()) })
    return { bid: build(midPrice - distance), ask: build(midPrice + distance) }
  })
  return { bids: levels.map(({ bid }) => bid), asks: levels.map(({ ask }) => ask) }
}

function OrderBookDemo() {
  const [{ bidRows, askRows }] = useState(() =>
    buildBookRows({ ...generateSampleData(100), tick: '0.5', count: levelCount, szDecimals: 2 }),
  )
  return (
    <YStack gap="$3">
      <BookSide side="ask" rows={askRows} count={levelCount} isNarrow={false} />
      <BookSide side="bid" rows={bidRows} count={levelCount} isNarrow={false} />
    </YStack>
  )
}

export default function OrderBookGallery() {
  return (
    <Layout
      componentName="OrderBookGallery"
      getFilePath={() => 'packages/kit/src/gallery/stories/OrderBook.tsx'}
      elements={[{ title: 'OrderBook Component', element: OrderBookDemo }]}
    />
  )
}
