import { page, type PageTable } from '@kit/routes/pageTable'
import { ETabHomeRoutes, type TabHomeParamList } from '@shared/routes'

export const homePages = {
  [ETabHomeRoutes.TabHome]: page(() => import('./HomePageContainer'), { rewrite: '/', headerShown: false }),
  [ETabHomeRoutes.TabHomeUrlAccountLanding]: page(() => import('./UrlAccountLanding'), {
    rewrite: '/url-account/:networkId/:address',
    exact: true,
  }),
  [ETabHomeRoutes.TabHomeUrlAccountPage]: page(() => import('./UrlAccountPageContainer')),
} satisfies PageTable<TabHomeParamList>
