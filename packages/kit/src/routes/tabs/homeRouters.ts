/*
 * Lists the home tab's pages. The landing page takes its parameters from the path:
 * /url-account/a/b gives networkId a and address b. The account page has no rewrite.
 */
import { ETabHomeRoutes, type TabHomeParamList } from '@shared/routes'
import { pages } from '../pages'
import type { PageTable } from '../PageTable'

export const homeRouters: PageTable<TabHomeParamList> = [
  {
    name: ETabHomeRoutes.TabHome,
    component: pages.Home.HomePageContainer,
    rewrite: '/',
    headerShown: false,
  },
  {
    name: ETabHomeRoutes.TabHomeUrlAccountLanding,
    component: pages.Home.UrlAccountLanding,
    rewrite: '/url-account/:networkId/:address',
    exact: true,
  },
  { name: ETabHomeRoutes.TabHomeUrlAccountPage, component: pages.Home.UrlAccountPageContainer },
]
