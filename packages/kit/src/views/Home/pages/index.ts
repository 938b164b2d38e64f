/*
 * Ties each route of the home tab to a page that is imported on demand, along with its path and
 * header options. `satisfies` checks the table against the route params without widening its type.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import { ETranslations } from '@shared/locale/ETranslations'
import { ETabHomeRoutes, type TabHomeParamList } from '@shared/routes'

/**
 * Shared by the three referral routes, which differ only in their path. `/r/abc/app/x` and
 * `/r/abc` both give the landing the code `abc`.
 */
const loadReferralLanding = () => import('./ReferralLanding')

export const homePages = {
  [ETabHomeRoutes.TabHome]: page(() => import('./HomePageContainer'), {
    translationId: ETranslations.global_wallet,
    rewrite: '/',
    headerShown: false,
  }),
  [ETabHomeRoutes.TabHomeUrlAccountLanding]: page(() => import('./UrlAccountLanding'), {
    rewrite: '/url-account/:networkId/:address',
    exact: true,
  }),
  [ETabHomeRoutes.TabHomeUrlAccountPage]: page(() => import('./UrlAccountPageContainer')),
  [ETabHomeRoutes.TabHomeReferralLanding]: page(loadReferralLanding, {
    rewrite: '/r/:code/app/:page',
    exact: true,
  }),
  [ETabHomeRoutes.TabHomeReferralLandingWithoutPage]: page(loadReferralLanding, {
    rewrite: '/r/:code/app',
    exact: true,
  }),
  [ETabHomeRoutes.TabHomeReferralLandingCodeOnly]: page(loadReferralLanding, {
    rewrite: '/r/:code',
    exact: true,
  }),
} satisfies PageTable<TabHomeParamList>
