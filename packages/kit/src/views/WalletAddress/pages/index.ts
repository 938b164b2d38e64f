/*
 * Maps the wallet address routes to pages behind dynamic imports, with the compiler checking the
 * table against the routes' parameter list.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalWalletAddressRoutes, type ModalWalletAddressParamList } from '@shared/routes'

export const walletAddressPages = {
  [EModalWalletAddressRoutes.DeriveTypesAddress]: page(() => import('./DeriveTypesAddressPage')),
  [EModalWalletAddressRoutes.WalletAddress]: page(() => import('./WalletAddressPage')),
} satisfies PageTable<ModalWalletAddressParamList>
