import { useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { afterPassword } from '@kit/views/Setting/actions/afterPassword'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { EReasonForNeedPassword } from '@shared/enums/password'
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
  // Or whoever holds the phone could leave a trap behind of which its owner isn't warned, also before the first wallet.
  const onTrust = () =>
    afterPassword(async () => {
      await backgroundApiProxy.serviceDiscovery.addBrowserUrlToRiskWhiteList(origin)
      onContinue()
    }, EReasonForNeedPassword.TrustSite)
  return { host, hostSecurity, onContinue, onTrust }
}
