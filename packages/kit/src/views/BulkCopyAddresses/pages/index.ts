/*
 * Maps the two routes of the address export to their pages, which are loaded through dynamic
 * imports.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EModalBulkCopyAddressesRoutes, type ModalBulkCopyAddressesParamList } from '@shared/routes'

export const bulkCopyAddressesPages = {
  [EModalBulkCopyAddressesRoutes.BulkCopyAddressesModal]: page(() => import('./BulkCopyAddresses')),
  [EModalBulkCopyAddressesRoutes.ExportAddressesModal]: page(() => import('./ExportAddresses')),
} satisfies PageTable<ModalBulkCopyAddressesParamList>
