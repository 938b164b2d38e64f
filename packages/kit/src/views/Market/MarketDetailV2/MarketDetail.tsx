/*
 * Lays out one token's page: a header on top, then the chart, trade panel and figures, which
 * InformationTabs draws above its lists. MarketDetail works out the key and sets up the account
 * and watch list providers around TokenPage, which reads an atom of the marketV2 context. Content
 * starts the refresh through useAutoRefreshTokenDetail and chooses what to draw from the state it
 * returns and from the tokenDetail held so far. The chart and trade panel come from the caller as
 * functions.
 */
import type { ReactNode } from 'react'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { Skeleton, Stack, YStack } from '@components/index'
import { EarnEntry } from '@kit/components/EarnEntry/EarnEntry'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { UntilAnswered } from '@kit/components/UntilAnswered/UntilAnswered'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { MarketWatchListProviderMirrorV2 } from '@kit/states/jotai/contexts/marketV2'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketTokenDetail } from '@shared/types/marketToken'
import { OldFigures } from '../components/OldFigures'
import { UnknownToken } from '../components/UnknownToken'
import { InformationTabs } from './components/InformationTabs/InformationTabs'
import { MarketDetailHeader } from './components/MarketDetailHeader/MarketDetailHeader'
import { TokenActivityOverview } from './components/TokenActivityOverview/TokenActivityOverview'
import { TokenDetailHeader } from './components/TokenDetailHeader/TokenDetailHeader'
import { TokenOverview } from './components/TokenOverview/TokenOverview'
import { useAutoRefreshTokenDetail, useTokenDetail } from './hooks'
import { TokenPage, type TokenPlace } from './TokenPage'

type Slots = {
  /** Both get the page's own token, and are drawn once it is known. */
  renderChart?: (token: MarketTokenDetail) => ReactNode
  renderTradePanel?: (token: MarketTokenDetail) => ReactNode
}

function Content({ renderChart, renderTradePanel, ...place }: TokenPlace & Slots) {
  const { tokenDetail } = useTokenDetail()
  const { networkId, tokenAddress } = place
  const { result: state, run } = useAutoRefreshTokenDetail(place)
  // Asked first and without regard to tokenDetail: an unknown token gets no chart or trade panel,
  // even if figures are held.
  if (state === 'unknown') return <UnknownToken />
  // A failure takes the whole place only while there is nothing to show. With earlier figures the
  // page goes on, and renderHeader puts OldFigures above them.
  if (state === 'failed' && !tokenDetail) return <EmptyLoadFailure flex={1} onRetry={run} />

  const renderHeader = () => (
    <>
      {state === 'failed' && <OldFigures onRetry={run} />}
      <YStack gap="$4" pb="$4" $gtLg={{ flexDirection: 'row' }}>
        <YStack gap="$4" $gtLg={{ flex: 1 }}>
          <TokenDetailHeader />
          {renderChart && (
            // Its place is kept from the start: whoever is about to press what stands beneath would press something else.
            <Stack height={360} maxHeight="55dvh" $gtLg={{ height: 520 }}>
              {tokenDetail ? renderChart(tokenDetail) : <Skeleton flex={1} mx="$5" borderRadius="$3" />}
            </Stack>
          )}
        </YStack>
        <YStack gap="$4" $gtLg={{ width: 380 }}>
          {tokenDetail && renderTradePanel?.(tokenDetail)}
          <EarnEntry networkId={networkId} tokenAddress={tokenAddress} />
          <TokenOverview />
          <TokenActivityOverview />
        </YStack>
      </YStack>
    </>
  )
  // Also reached while tokenDetail is still undefined, so isAnswered tells UntilAnswered whether
  // the first figures have come, and run is there for another try.
  return (
    <UntilAnswered flex={1} isAnswered={tokenDetail !== undefined} onRetry={run}>
      <InformationTabs renderHeader={renderHeader} />
    </UntilAnswered>
  )
}

/** All about one token of one network: the whole of its page, with room for the chart and for buying and selling. */
export function MarketDetail({ networkId, tokenAddress, isNative, ...slots }: TokenPlace & Slots) {
  // These three fields go to TokenPage and the header; the render functions stay in slots and
  // reach Content alone.
  const place = { networkId, tokenAddress, isNative }
  const [{ currencyInfo }] = useSettingsPersistAtom()
  // Currency and token both make the key, so a change of either mounts TokenPage anew and drops
  // the figures in its state. With the currency id 'usd' it is 'usd', a space and the watch list
  // key.
  const key = [currencyInfo.id, getWatchListKey({ chainId: networkId, contractAddress: tokenAddress })].join(
    ' ',
  )
  return (
    <HomeAccountSelectorProviderMirror>
      <MarketWatchListProviderMirrorV2>
        <TokenPage key={key} {...place}>
          <MarketDetailHeader {...place} />
          <Content {...place} {...slots} />
        </TokenPage>
      </MarketWatchListProviderMirrorV2>
    </HomeAccountSelectorProviderMirror>
  )
}
