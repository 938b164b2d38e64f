import type { ModalFlowNavigatorConfig } from '@components/index'
import { LazyLoadPage } from '@kit/components/LazyLoadPage/LazyLoadPage'
import { EGalleryRoutes } from '@shared/routes'
import { stories } from './stories'

/** The list of stories, and a page for each. */
export const galleryScreenList: readonly ModalFlowNavigatorConfig[] = [
  { name: EGalleryRoutes.Components, component: LazyLoadPage(() => import('./StoryList')) },
  ...stories.map(({ name, title, component }) => ({ name, component, translationId: title })),
]
