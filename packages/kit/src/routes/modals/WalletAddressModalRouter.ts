/*
 * Pairs the two wallet address routes with their pages; the derive-types page is also reused by
 * the send, receive and asset selector tables.
 */
import { EModalWalletAddressRoutes, type ModalWalletAddressParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

export const WalletAddressModalRouter: PageTable<ModalWalletAddressParamList> = [
  {
    name: EModalWalletAddressRoutes.DeriveTypesAddress,
    component: pages.WalletAddress.DeriveTypesAddressPage,
  },
  { name: EModalWalletAddressRoutes.WalletAddress, component: pages.WalletAddress.WalletAddressPage },
]
