/*
 * Ties the update routes to their pages, each behind a dynamic import, so that this table doesn't
 * load their code itself. Only the preview carries a rewrite path.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { EAppUpdateRoutes, type AppUpdateParamList } from '@shared/routes'

export const appUpdatePages = {
  [EAppUpdateRoutes.UpdatePreview]: page(() => import('./UpdatePreview'), { rewrite: '/preview' }),
  [EAppUpdateRoutes.WhatsNew]: page(() => import('./WhatsNew')),
  [EAppUpdateRoutes.DownloadVerify]: page(() => import('./DownloadVerify')),
  [EAppUpdateRoutes.ManualInstall]: page(() => import('./ManualInstall')),
} satisfies PageTable<AppUpdateParamList>
