/*
 * Shows one market on a page of its own: offline note, header, candles and order book, one below
 * the other. The coin comes from the shared active asset, not from a route parameter, so the page
 * follows whichever market is active.
 */
import { usePerpsActiveAssetAtom } from '@background/states/atoms'
import { Page, Stack, YStack } from '@components/index'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { MobilePerpMarketHeader } from '../components/MobilePerpMarketHeader'
import { PerpOrderBook } from '../components/OrderBook'
import { PerpCandles } from '../components/PerpCandles'
import { PerpOfflineNote } from '../components/PerpOfflineNote'
import { PerpsProviderMirror } from '../PerpsProviderMirror'

/**
 * In a scrolling page there is no leftover height to fill, so the chart is given a fixed one.
 */
const CHART_HEIGHT = 340

function MobilePerpMarket() {
  const [{ coin }] = usePerpsActiveAssetAtom()
  return (
    <Page scrollEnabled>
      <Page.Header title={coin} />
      <Page.Body>
        <YStack gap="$4" pb="$5">
          <PerpOfflineNote px="$5" />
          <MobilePerpMarketHeader />
          <Stack height={CHART_HEIGHT}>
            <PerpCandles />
          </Stack>
          <Stack px="$5">
            <PerpOrderBook />
          </Stack>
        </YStack>
      </Page.Body>
    </Page>
  )
}

/** The market that the trading page shows. */
export default function MobilePerpMarketWithProvider() {
  // Both providers stand outside the page, so that all its parts run beneath them.
  return (
    <HomeAccountSelectorProviderMirror>
      <PerpsProviderMirror>
        <MobilePerpMarket />
      </PerpsProviderMirror>
    </HomeAccountSelectorProviderMirror>
  )
}
