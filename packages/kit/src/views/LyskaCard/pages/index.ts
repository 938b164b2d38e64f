/*
 * Ties each card route to its page, imported on demand, and has the compiler check the table's
 * type.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { ELyskaCardRoutes, type LyskaCardParamList } from '@shared/routes'

export const lyskaCardPages = {
  [ELyskaCardRoutes.LyskaCardHome]: page(() => import('./LyskaCardHome')),
  [ELyskaCardRoutes.LyskaCardSelectWallet]: page(() => import('./SelectWalletPage')),
} satisfies PageTable<LyskaCardParamList>
