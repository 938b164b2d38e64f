/*
 * Assigns a page to each plate route through its own dynamic import. `satisfies` checks the table
 * against the route params while keeping its exact type for whoever uses it.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalDorvekRoutes, type ModalDorvekParamList } from '@shared/routes'

export const dorvekPages = {
  [EModalDorvekRoutes.BackupWallet]: page(() => import('./BackupWallet')),
  [EModalDorvekRoutes.UserOptions]: page(() => import('./UserOptions')),
  [EModalDorvekRoutes.BackupDotMap]: page(() => import('./BackupDotMap')),
  [EModalDorvekRoutes.BackupRecoveryPhrase]: page(() => import('./BackupRecoveryPhrase')),
  [EModalDorvekRoutes.BackupDocs]: page(() => import('./BackupDocs')),
} satisfies PageTable<ModalDorvekParamList>
