import type { ModalFlowNavigatorConfig } from '@components/index'
import { LazyLoadPage } from '@kit/components/LazyLoadPage/LazyLoadPage'
import { galleryScreenList } from '@kit/gallery/galleryScreenList'
import { ETabDeveloperRoutes } from '@shared/routes'
import { developerRootPage } from './useDeveloperRouters'

/** The developer tab. */
export const developerRouters: readonly ModalFlowNavigatorConfig[] = [
  developerRootPage,
  ...galleryScreenList,
  { name: ETabDeveloperRoutes.DevHome, component: LazyLoadPage(() => import('./pages/DevHome')) },
  { name: ETabDeveloperRoutes.DevHomeStack1, component: LazyLoadPage(() => import('./pages/DevHomeStack1')) },
  { name: ETabDeveloperRoutes.DevHomeStack2, component: LazyLoadPage(() => import('./pages/DevHomeStack2')) },
  {
    name: ETabDeveloperRoutes.SignatureRecord,
    component: LazyLoadPage(() => import('@kit/views/Setting/pages/SignatureRecord')),
  },
]
