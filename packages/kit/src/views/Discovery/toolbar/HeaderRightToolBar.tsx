import { useRef, useState } from 'react'
import { useIntl } from 'react-intl'
import { Toast } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useActiveTabId, useWebTabDataById } from '@kit/states/jotai/contexts/discoveryBrowser'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { safeParseURL } from '@shared/links/safeParseURL'
import { ETranslations } from '@shared/locale/ETranslations'
import { ConnectedAccounts } from './ConnectedAccounts'
import { HeaderRightToolBarSkeleton } from './HeaderRightToolBarSkeleton'

/** Which accounts a site sees, and the way to give it others. */
export function SiteToolBar({ origin }: { origin: string }) {
  const { formatMessage } = useIntl()
  const [isSwitching, setIsSwitching] = useState(false)
  const notice = useRef<ReturnType<typeof Toast.message>>(undefined)
  useAppEvent(EAppEventBusNames.OnSwitchDAppNetwork, ({ state, newNetwork: network }) => {
    setIsSwitching(state === 'switching')
    // Sites ask nobody for it, and what is confirmed next would be on another network than the user thinks.
    if (network) {
      // One at a time: a site that goes through many networks could cover what it has the user sign.
      notice.current?.close()
      notice.current = Toast.message({
        title: formatMessage({ id: ETranslations.feedback_current_network_message }, { network }),
      })
    }
  })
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
