import { useState } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useActiveTabId, useWebTabDataById } from '@kit/states/jotai/contexts/discoveryBrowser'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { safeParseURL } from '@shared/links/safeParseURL'
import { ConnectedAccounts } from './ConnectedAccounts'
import { HeaderRightToolBarSkeleton } from './HeaderRightToolBarSkeleton'

function HeaderRightToolBar() {
  const { activeTabId } = useActiveTabId()
  const { tab } = useWebTabDataById(activeTabId)
  const origin = safeParseURL(tab?.displayUrl || tab?.url || '')?.origin
  // Another site begins without the accounts of the one before.
  return origin && <ConnectedAccounts key={origin} origin={origin} />
}

/** Which accounts the shown site sees, and the way to give it others. */
export default function HeaderRightToolBarWrapper() {
  const [isSwitching, setIsSwitching] = useState(false)
  useAppEvent(EAppEventBusNames.OnSwitchDAppNetwork, ({ state }) => setIsSwitching(state === 'switching'))
  return isSwitching ? <HeaderRightToolBarSkeleton /> : <HeaderRightToolBar />
}
