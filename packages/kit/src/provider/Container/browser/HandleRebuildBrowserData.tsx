/*
 * Restores the stored browser tabs on mount and forgets them when the browser's records are
 * cleared. StoredTabs draws nothing; it sits inside the provider mirror because its actions come
 * from that context.
 */
import { useEffect } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import {
  DiscoveryBrowserProviderMirror,
  useStoredTabsActions,
} from '@kit/states/jotai/contexts/discoveryBrowser'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

function StoredTabs() {
  const actions = useStoredTabsActions()
  useEffect(() => void actions.current.restoreTabs().catch(() => undefined), [actions])
  useAppEvent(EAppEventBusNames.BrowserRecordsClear, () => actions.current.forgetTabs())
  return null
}

export default function HandleRebuildBrowserData() {
  return (
    <DiscoveryBrowserProviderMirror>
      <StoredTabs />
    </DiscoveryBrowserProviderMirror>
  )
}
