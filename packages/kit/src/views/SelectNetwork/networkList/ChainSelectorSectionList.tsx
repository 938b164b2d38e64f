/*
 * Shows networks in sections with a search field in the page's header. The pinned networks and the
 * recent ids are loaded once, and the pinned ones go with the networks and the search text into
 * useNetworkSections. Its sections feed the list below, while the recent networks stand above them
 * as long as nothing is searched for.
 */
import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Page } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ChainSelectorSectionListContent } from './ChainSelectorSectionListContent'
import { findStart } from './findStart'
import type { PureChainSelectorProps } from './PureChainSelectorProps'
import { RecentNetworks } from './RecentNetworks'
import { useNetworkSearchBar } from './useNetworkSearchBar'
import { useNetworkSections } from './useNetworkSections'

type ChainSelectorSectionListProps = Omit<PureChainSelectorProps, 'title' | 'grouped' | 'networks'> &
  Required<Pick<PureChainSelectorProps, 'networks'>>

export function ChainSelectorSectionList(props: ChainSelectorSectionListProps) {
  const { networks, networkId, onPressItem, unavailable, recentNetworksEnabled = true } = props
  const { searchKey, headerSearchBarOptions } = useNetworkSearchBar()
  // All at once: what came later would push the rows from under the user's finger.
  const { result } = usePromiseResult(async () => {
    const { serviceNetwork, simpleDb } = backgroundApiProxy
    const [pinned, recentIds] = await Promise.all([
      serviceNetwork.getNetworkSelectorPinnedNetworks(),
      simpleDb.recentNetworks.getRecentNetworks(),
    ])
    return { pinned, recentIds }
  }, [])
  const frequentlyUsed = useMemo(() => {
    // A pinned network that isn't offered here is dropped, so the section can't bring back what
    // the opener left out. With A and B pinned and B and C offered, only B remains.
    const offeredIds = new Set(networks.map(({ id }) => id))
    return result?.pinned.filter(({ id }) => offeredIds.has(id))
  }, [result, networks])
  const sections = useNetworkSections({ searchKey, networks, unavailable, frequentlyUsed })
  // The list waits for the result because its start is counted from the sections, and the
  // frequently used ones shift every row below them.
  return (
    <>
      <Page.Header headerSearchBarOptions={headerSearchBarOptions} />
      {result && (
        <ChainSelectorSectionListContent
          sections={sections}
          networkId={networkId}
          onPressItem={onPressItem}
          initialScrollIndex={findStart({ sections, networkId })}
          header={
            recentNetworksEnabled && !searchKey ? (
              <RecentNetworks networks={networks} recentIds={result.recentIds} onPressItem={onPressItem} />
            ) : null
          }
        />
      )}
    </>
  )
}
