/*
 * Ties the routes of the account manager stack to their pages, each loaded by a dynamic import.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EAccountManagerStacksRoutes, type AccountManagerStacksParamList } from '@shared/routes'

/**
 * With satisfies the table is checked against the parameter list while keeping its own narrower
 * type, which an annotation would widen.
 */
export const manageAccountsPages = {
  [EAccountManagerStacksRoutes.AccountSelectorStack]: page(() => import('./AccountSelectorStack')),
  [EAccountManagerStacksRoutes.ExportPrivateKeysPage]: page(() => import('./ExportPrivateKeys')),
  [EAccountManagerStacksRoutes.BatchCreateAccountForm]: page(() => import('./BatchCreateAccountForm')),
  [EAccountManagerStacksRoutes.BatchCreateAccountPreview]: page(() => import('./BatchCreateAccountPreview')),
  [EAccountManagerStacksRoutes.HardwareHomeScreenModal]: page(() => import('./HardwareHomeScreen')),
} satisfies PageTable<AccountManagerStacksParamList>
