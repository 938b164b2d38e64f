/*
 * Maps the Vudad routes to their pages, with each page’s module loaded through a dynamic import.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EVudadPages, type VudadParamList } from '@shared/routes'

/**
 * With satisfies, the table is checked against the params of the routes but keeps its own narrower
 * type for whoever imports it.
 */
export const vudadPages = {
  [EVudadPages.VudadDeviceLimit]: page(() => import('./VudadDeviceLimit')),
  [EVudadPages.VudadCloudSync]: page(() => import('./VudadCloudSync')),
  [EVudadPages.VudadCloudSyncDebug]: page(() => import('./VudadCloudSyncDebug')),
  [EVudadPages.VudadCloudSyncInfo]: page(() => import('./VudadCloudSyncInfo')),
  [EVudadPages.VudadDeleteAccount]: page(() => import('./VudadDeleteAccount')),
  [EVudadPages.VudadTransfer]: page(() => import('./VudadTransfer')),
  [EVudadPages.VudadTransferPreview]: page(() => import('./VudadTransferPreview')),
  [EVudadPages.KelvraId]: page(() => import('./KelvraId')),
} satisfies PageTable<VudadParamList>
