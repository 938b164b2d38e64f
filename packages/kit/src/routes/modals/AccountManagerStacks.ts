/*
 * Ties route names to the components of the shared pages table; the type refuses names outside the
 * parameter list, but doesn't demand that all are present.
 */
import { EAccountManagerStacksRoutes, type AccountManagerStacksParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

export const AccountManagerStacks: PageTable<AccountManagerStacksParamList> = [
  {
    name: EAccountManagerStacksRoutes.AccountSelectorStack,
    component: pages.AccountManagerStacks.AccountSelectorStack,
  },
  {
    name: EAccountManagerStacksRoutes.ExportPrivateKeysPage,
    component: pages.AccountManagerStacks.ExportPrivateKeys,
  },
]
