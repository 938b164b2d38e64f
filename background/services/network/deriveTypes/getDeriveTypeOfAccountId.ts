import { accountHelpers } from '@shared/accounts/accountHelpers'
import { SEPERATOR } from '@shared/constants/idSeparator'
import type { DeriveInfoItem } from './buildDeriveInfoItems'
import { findDeriveTemplateByPath } from './findDeriveTemplateByPath'

/** The id of an account says how it was derived by its path, and by a suffix where several ways share one path. */
export function getDeriveTypeOfAccountId({
  accountId,
  items,
}: {
  accountId: string
  items: DeriveInfoItem[]
}): string {
  const { idSuffix } = accountHelpers.parseAccountId({ accountId })
  const [, path = ''] = accountId.split(SEPERATOR)
  const candidates = items.filter(({ item }) => item.idSuffix === idSuffix)
  const template = findDeriveTemplateByPath({ items: candidates, path })
  return candidates.find(({ item }) => item.template === template)?.value ?? 'default'
}
