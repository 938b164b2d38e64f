import type { EHostSecurityLevel } from '@shared/enums/hostSecurityLevel'

/** What is known of a site. */
export type HostSecurity = {
  host: string
  level: EHostSecurityLevel
  attackTypes: unknown[]
  phishingSite: boolean
  /** For the user, in their language. Empty when there is nothing to say. */
  alert: string
  detail?: { title?: string; content?: string }
  projectName: string
  checkSources: { name: string; riskLevel: EHostSecurityLevel }[]
  createdAt: string
  dapp: {
    name: string
    logo: string
    description: { text: string }
    tags: unknown[]
    /** Who lists the site. */
    origins: { name: string; logo: string }[]
  }
}

/** No warning may hang on what is known besides. */
export type HostSecurityAnswer = Pick<HostSecurity, 'level'> & Partial<HostSecurity>
