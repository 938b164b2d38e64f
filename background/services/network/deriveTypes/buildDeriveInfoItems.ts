/*
 * Turns a network's map of derive infos into a list, in the order of the map's entries. Selectors
 * show its texts, and the lookups of derive types search it.
 */
import { appLocale } from '@shared/locale/appLocale'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { VaultSettings } from '@shared/types/vaultSettings'

/** One way of deriving accounts, as a selector offers it. */
export type DeriveInfoItem = {
  /** The derive type. */
  value: string
  item: AccountDeriveInfo
  label: string
  description?: string
  descI18n?: AccountDeriveInfo['descI18n']
}

export function buildDeriveInfoItems({
  deriveInfoMap,
  enabledItems,
}: {
  deriveInfoMap: VaultSettings['accountDeriveInfo']
  /** Only what has the template of one of these. */
  enabledItems?: AccountDeriveInfo[]
}): DeriveInfoItem[] {
  // Undefined lets everything through, while an empty array becomes an empty set and lets nothing
  // through. Types that share a template pass together, even if only one of them was given.
  const templates = enabledItems && new Set(enabledItems.map(({ template }) => template))
  return Object.entries(deriveInfoMap)
    .filter(([, { template }]) => !templates || templates.has(template))
    .map(([value, item]) => {
      // A translated label goes before the plain one, and the derive type itself stands in where
      // both leave the text empty.
      const { label, labelKey, desc, subDesc, descI18n } = item
      return {
        value,
        item,
        label: (labelKey ? appLocale.intl.formatMessage({ id: labelKey }) : label) || value,
        description: descI18n?.id ? appLocale.intl.formatMessage(descI18n, descI18n.data) : (desc ?? subDesc),
        descI18n,
      }
    })
}
