/*
 * Maps the routes of the receive modal to their pages, each behind a dynamic import, so that a
 * page's module is loaded through its own loader and not together with this table.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalReceiveRoutes, type ModalReceiveParamList } from '@shared/routes'

/**
 * The satisfies clause checks the table against the modal's param list yet keeps its exact type.
 * Three entries borrow pages from other views.
 */
export const receivePages = {
  [EModalReceiveRoutes.ReceiveToken]: page(() => import('./ReceiveToken')),
  [EModalReceiveRoutes.ReceiveSelector]: page(() => import('./ReceiveSelector')),
  [EModalReceiveRoutes.CreateInvoice]: page(() => import('./CreateInvoice')),
  [EModalReceiveRoutes.ReceiveInvoice]: page(() => import('./ReceiveInvoice')),
  [EModalReceiveRoutes.BtcAddresses]: page(() => import('./BtcAddresses')),
  [EModalReceiveRoutes.ReceiveSelectToken]: page(
    () => import('@kit/views/SelectToken/pages/TokenSelectorModal'),
  ),
  [EModalReceiveRoutes.ReceiveSelectAggregateToken]: page(
    () => import('@kit/views/SelectToken/pages/AggregateTokenSelectorWithProvider'),
  ),
  [EModalReceiveRoutes.ReceiveSelectDeriveAddress]: page(
    () => import('@kit/views/WalletAddress/pages/DeriveTypesAddressPage'),
  ),
} satisfies PageTable<ModalReceiveParamList>
