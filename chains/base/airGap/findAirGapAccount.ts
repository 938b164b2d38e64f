import { buildPathFromTemplate } from '@shared/accounts/derivationPaths'
import type { AirGapAccount } from '@shared/types/airGapWallet'

export type FoundAirGapAccount = {
  fullPath: string
  airGapAccount?: AirGapAccount
  /** The account is derived with it from the key that was found. */
  childPathTemplate?: string
}

/** Of the keys that a device exported, the account's own or the one that it can be derived from. */
export function findAirGapAccount({
  accounts,
  template,
  index,
  childPathTemplates,
}: {
  accounts: AirGapAccount[]
  template: string
  index: number
  childPathTemplates: string[]
}): FoundAirGapAccount {
  const fullPath = buildPathFromTemplate({ template, index })
  const own = accounts.find(({ path }) => path === fullPath)
  if (own) return { fullPath, airGapAccount: own }
  for (const childPathTemplate of childPathTemplates) {
    const childPath = `/${buildPathFromTemplate({ template: childPathTemplate, index })}`
    const parent = accounts.find(({ path }) => path + childPath === fullPath)
    if (parent) return { fullPath, airGapAccount: parent, childPathTemplate }
  }
  return { fullPath }
}
