/*
 * Draws the tab area with the site layer as a later sibling, and lets that layer report through
 * onCover when it covers the tabs.
 */
import { useMemo, useState } from 'react'
import { EJotaiContextStoreNames, useJotaiContextStoreMapAtom } from '@background/states/atoms'
import { Stack, TabStackNavigator } from '@components/index'
import { Footer } from '@kit/components/Footer'
import { SiteLayer } from '@kit/views/Discovery/browser/SiteLayer'
import { ETabRoutes } from '@shared/routes'
import { useTabRouterConfig } from './useTabRouterConfig'

function Tabs() {
  const config = useTabRouterConfig()
  const [usedStores] = useJotaiContextStoreMapAtom()
  // Whatever page reads the account's token lists, the home tab is what loads them.
  const neededTab = usedStores[EJotaiContextStoreNames.homeTokenList] && ETabRoutes.Home
  // Covering re-renders Tabs, but the memoized element lets React skip the navigator unless config
  // or neededTab changes.
  return useMemo(
    () => <TabStackNavigator config={config} neededTab={neededTab} footer={<Footer />} />,
    [config, neededTab],
  )
}

export function TabNavigator() {
  const [isCovered, setIsCovered] = useState(false)
  // Covered tabs are hidden and inert yet stay mounted, so their state survives.
  return (
    <Stack flex={1}>
      <Stack flex={1} inert={isCovered} contentVisibility={isCovered ? 'hidden' : undefined}>
        <Tabs />
      </Stack>
      <SiteLayer onCover={setIsCovered} />
    </Stack>
  )
}
