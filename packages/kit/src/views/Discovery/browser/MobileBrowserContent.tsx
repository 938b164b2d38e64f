import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Stack } from '@components/index'
import { useBrowserTabActions, useWebTabDataById } from '@kit/states/jotai/contexts/discoveryBrowser'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { safeParseURL } from '@shared/links/safeParseURL'
import { SiteRiskWarning } from './SiteRiskWarning'
import { useUrlRiskConfig } from './useUrlRiskConfig'
import { WebContent } from './WebContent'

type MobileBrowserContentProps = { id: string; isCurrent: boolean; canShow?: boolean }

/** What belongs to one tab. It stays while the tab does, so that coming back to it loads nothing. */
export function MobileBrowserContent({ id, isCurrent, canShow }: MobileBrowserContentProps) {
  const actions = useBrowserTabActions()
  const { tab } = useWebTabDataById(id)
  const address = tab?.displayUrl || tab?.url || ''
  const { origin = '', host = '' } = safeParseURL(address) ?? {}
  const { hostSecurity } = useUrlRiskConfig(address)
  const [insistedOn, setInsistedOn] = useState('')
  // The next visit asks anew.
  if (insistedOn && insistedOn !== origin) setInsistedOn('')
  if (!tab) return null

  const isHeld = hostSecurity?.level === EHostSecurityLevel.High && insistedOn !== origin
  const trust = () => {
    void backgroundApiProxy.serviceDiscovery.addBrowserUrlToRiskWhiteList(origin)
    setInsistedOn(origin)
  }
  return (
    <Stack
      position="absolute"
      inset={0}
      inert={!isCurrent}
      contentVisibility={isCurrent ? undefined : 'hidden'}
      testID={`browser-tab-${id}`}
    >
      <WebContent id={id} url={address} siteMode={tab.siteMode} canShow={canShow} isHeld={isHeld} />
      {isHeld && (
        <Stack position="absolute" inset={0} bg="$bgApp">
          <SiteRiskWarning
            host={host}
            hostSecurity={hostSecurity}
            onCloseTab={() => actions.current.closeWebTab({ id })}
            onContinue={() => setInsistedOn(origin)}
            onTrust={trust}
          />
        </Stack>
      )}
    </Stack>
  )
}
