import { memoize } from '@shared/helpers/memoize'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { requestHelper } from '@shared/request/requestHelper'
import { describeFailure } from './describeFailure'
import { getRootDomain } from './getRootDomain'

const readDevSettings = async () => {
  try {
    return (await requestHelper.getDevSettingsPersistAtom()).settings ?? {}
  } catch (error) {
    const info = `[IpTableAdapter] Failed to check IP Table permission: ${describeFailure(error)}`
    defaultLogger.ipTable.request.warn({ info })
    return {}
  }
}

export async function selectIpForHost(hostname: string): Promise<string | null> {
  try {
    // Both settings hold whether or not developer mode is on.
    const { disableIpTableInProd, forceIpTableStrict } = await readDevSettings()
    if (disableIpTableInProd) return null
    const state = await requestHelper.getIpTableConfig()
    if (!state || state.runtime?.enabled === false) return null

    const domain = getRootDomain(hostname)
    const selected = state.runtime?.selections?.[domain]
    if (selected) return selected
    const listed = forceIpTableStrict ? state.config.domains[domain]?.endpoints[0] : undefined
    return listed?.ip ?? null
  } catch (error) {
    const info = `[IpTableAdapter] Failed to get IP table config: ${describeFailure(error)}`
    defaultLogger.ipTable.request.warn({ info })
    return null
  }
}

/** The address to use for a host; null to go by its name. Never rejects; a new choice counts within 5 seconds. */
export const getSelectedIpForHost = memoize(selectIpForHost, { maxAge: 5000, max: 100 })
