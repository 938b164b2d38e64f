import { useEffect, useState } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ColorToken, IconName } from '@components/index'
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { urlHelpers } from '@shared/links/urlHelpers'
import type { HostSecurity } from '@shared/types/hostSecurity'

type RiskIcon = { icon: IconName; iconColor: ColorToken }

const checking: RiskIcon = { icon: 'LoaderOutline', iconColor: '$iconSubdued' }
const icons: Record<EHostSecurityLevel, RiskIcon> = {
  [EHostSecurityLevel.Unknown]: { icon: 'InfoCircleOutline', iconColor: '$iconSubdued' },
  [EHostSecurityLevel.Security]: { icon: 'BadgeVerifiedSolid', iconColor: '$iconSuccess' },
  [EHostSecurityLevel.Medium]: { icon: 'InfoSquareSolid', iconColor: '$iconCaution' },
  [EHostSecurityLevel.High]: { icon: 'ErrorSolid', iconColor: '$iconCritical' },
}

/** What is known of the site that an address belongs to; nothing until it was checked. */
export function useUrlRiskConfig(url: string): { iconConfig: RiskIcon; hostSecurity?: HostSecurity } {
  const origin = urlHelpers.safeParseURL(url)?.origin
  const [answer, setAnswer] = useState<{ origin: string; hostSecurity: HostSecurity }>()
  useEffect(() => {
    if (!origin) return undefined
    let isWanted = true
    // The rest of an address may hold a login, which is nobody's business.
    void backgroundApiProxy.serviceDiscovery
      .checkUrlSecurity({ url: origin, from: 'app' })
      .then((hostSecurity) => isWanted && setAnswer({ origin, hostSecurity }))
    return () => {
      isWanted = false
    }
  }, [origin])
  // The last site's verdict never stands beside another address.
  const hostSecurity = answer?.origin === origin ? answer?.hostSecurity : undefined
  return { iconConfig: hostSecurity ? icons[hostSecurity.level] : checking, hostSecurity }
}
