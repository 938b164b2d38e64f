import { useState } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useActiveTabId, useWebTabDataById } from '@kit/states/jotai/contexts/discoveryBrowser'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { safeParseURL } from '@shared/links/safeParseURL'
import { ConnectedAccounts } from './ConnectedAccounts'
import { HeaderRightToolBarSkeleton } from './HeaderRightToolBarSkeleton'

/** Which accounts a site sees, and the way to give it others. */
export function SiteToolBar({ origin }: { origin: string }) {
  const [isSwitching, setIsSwitching] = useState(false)
  useAppEvent(EAppEventBusNames.OnSwitchDAppNetwork, ({ state }) => setIsSwitching(state === 'switching'))
  // Another site begins without the accounts of the one before.
  return isSwitching ? <HeaderRightToolBarSkeleton /> : <ConnectedAccounts key={origin} origin={origin} />
}

/** Of the site that the browser shows. */
export default function HeaderRightToolBar() {
  const { activeTabId } = useActiveTabId()
  const { tab } = useWebTabDataById(activeTabId)
  const origin = safeParseURL(tab?.displayUrl || tab?.url || '')?.origin
  return origin && <SiteToolBar origin={origin} />
}
