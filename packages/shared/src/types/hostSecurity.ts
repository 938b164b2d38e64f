import type { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'
import type { ShownText } from '@shared/types/shownValues'

/** What is known of a site. */
export type HostSecurity = {
  host: string
  level: EHostSecurityLevel
  attackTypes: unknown[]
  phishingSite: boolean
  /** For the user, in their language. Empty when there is nothing to say. */
  alert: ShownText
  detail?: { title?: ShownText; content?: ShownText }
  projectName: ShownText
  checkSources: { name: string; riskLevel: EHostSecurityLevel }[]
  createdAt: string
  dapp: {
    name: ShownText
    logo: ShownText
    description: { text: ShownText }
    tags: unknown[]
    /** Who lists the site. */
    origins: { name: ShownText; logo: ShownText }[]
  }
}

/** No warning may hang on what is known besides. */
export type HostSecurityAnswer = Pick<HostSecurity, 'level'> & Partial<HostSecurity>
