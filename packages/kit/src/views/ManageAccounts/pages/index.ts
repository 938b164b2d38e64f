import { page, type PageTable } from '@kit/routes/pageTable'
import { EAccountManagerStacksRoutes, type AccountManagerStacksParamList } from '@shared/routes'

export const manageAccountsPages = {
  [EAccountManagerStacksRoutes.AccountSelectorStack]: page(() => import('./AccountSelectorStack')),
  [EAccountManagerStacksRoutes.ExportPrivateKeysPage]: page(() => import('./ExportPrivateKeys')),
} satisfies PageTable<AccountManagerStacksParamList>
