import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { safeParseURL } from '@shared/links/safeParseURL'
import { useUrlRiskConfig } from './useUrlRiskConfig'

/** What to warn of before the site at an address is shown; nothing where there is no known danger, or the user insists. */
export function useSiteHold(address: string) {
  const { origin = '', host = '' } = safeParseURL(address) ?? {}
  const { hostSecurity } = useUrlRiskConfig(address)
  const [insistedOn, setInsistedOn] = useState('')
  // The next visit asks anew.
  if (insistedOn && insistedOn !== origin) setInsistedOn('')
  if (hostSecurity?.level !== EHostSecurityLevel.High || insistedOn === origin) return undefined

  const onContinue = () => setInsistedOn(origin)
  const onTrust = () =>
    tryWithToast(async () => {
      await backgroundApiProxy.serviceDiscovery.addBrowserUrlToRiskWhiteList(origin)
      onContinue()
    })
  return { host, hostSecurity, onContinue, onTrust }
}
