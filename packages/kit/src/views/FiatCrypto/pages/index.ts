/*
 * Maps the fiat routes to their pages. Each import sits in a function, so a page's module is
 * loaded only when that function is called.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalFiatCryptoRoutes, type ModalFiatCryptoParamList } from '@shared/routes'

export const fiatCryptoPages = {
  [EModalFiatCryptoRoutes.BuyModal]: page(() => import('./BuyPage')),
  [EModalFiatCryptoRoutes.SellModal]: page(() => import('./SellPage')),
  [EModalFiatCryptoRoutes.DeriveTypesAddress]: page(
    () => import('@kit/views/WalletAddress/pages/DeriveTypesAddressPage'),
  ),
} satisfies PageTable<ModalFiatCryptoParamList>
