/*
 * Decides what the app says of a site. Addresses that don't parse and sites the user trusts are
 * answered locally; the others go to the server, whose answers are remembered for five minutes.
 * Scripts get a second remembered layer on top, with logos embedded.
 */
import { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { urlHelpers } from '@shared/links/urlHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HostSecurity } from '@shared/types/hostSecurity'
import type { BackgroundApi } from '../../api/BackgroundApi'

type SiteQuery = { url: string; from: 'script' | 'app' }

const maxAge = getTimeDurationMs({ minute: 5 })

/** Asks the server of a site, once for all who ask at about the same time. */
export function createSiteCheck(backgroundApi: BackgroundApi) {
  const askServer = memoize(
    async ({ url, from }: SiteQuery): Promise<HostSecurity> => ({
      ...describeUnknown(url),
      ...(await backgroundApi.callServer('checkHost', { url, from }, { timeout: 5000 })),
    }),
    { maxAge },
  )
  // Holds its own copies of the answers, so `clear` has to empty both layers.
  const askForScript = memoize(
    async (query: SiteQuery) => {
      const [{ embedLogos }, security] = await Promise.all([import('./embedLogos'), askServer(query)])
      return embedLogos(security)
    },
    { maxAge },
  )

  return {
    /** Never rejects. */
    async check({ url, from }: SiteQuery): Promise<HostSecurity> {
      if (!urlHelpers.safeParseURL(url)) return describeUnknown(url)
      try {
        const trusted = await backgroundApi.simpleDb.browserRiskWhiteList.getRawData()
        // Looked up on each check and before any remembered answer, so trust counts at once.
        if (trusted?.[url] === true) return describeUnknown(url)
        // The `await` matters: without it a rejection would slip past this `catch`.
        return await (from === 'script' ? askForScript : askServer)({ url, from })
      } catch {
        const alert = appLocale.intl.formatMessage({ id: ETranslations.feedback_risk_detection_timed_out })
        return describeUnknown(url, alert)
      }
    },
    clear(): void {
      askServer.clear()
      askForScript.clear()
    },
  }
}

/**
 * Also the base under the server's answer: fields it leaves out keep these values, and a null
 * answer leaves them all.
 */
const describeUnknown = (url: string, alert = ''): HostSecurity => ({
  host: url,
  level: EHostSecurityLevel.Unknown,
  attackTypes: [],
  phishingSite: false,
  alert,
  projectName: url,
  checkSources: [],
  createdAt: '',
  dapp: { name: '', logo: '', description: { text: '' }, tags: [], origins: [] },
})
