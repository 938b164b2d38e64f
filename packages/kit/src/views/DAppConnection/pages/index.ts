/*
 * Ties each route of the connection modal to a page that is imported on demand. The satisfies
 * clause checks the table against the route parameters and keeps its exact type.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EDAppConnectionModal, type DAppConnectionParamList } from '@shared/routes'

export const dappConnectionPages = {
  [EDAppConnectionModal.ConnectionModal]: page(() => import('./ConnectionModal')),
  [EDAppConnectionModal.ConnectionList]: page(() => import('./ConnectionList')),
  [EDAppConnectionModal.WalletConnectSessionProposalModal]: page(
    () => import('./WalletConnectSessionProposalModal'),
  ),
  [EDAppConnectionModal.MakeInvoice]: page(() => import('./MakeInvoice')),
  [EDAppConnectionModal.NostrSignEventModal]: page(() => import('./NostrSignEventModal')),
} satisfies PageTable<DAppConnectionParamList>
