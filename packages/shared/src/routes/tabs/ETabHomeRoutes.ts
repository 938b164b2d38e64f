export enum ETabHomeRoutes {
  TabHome = 'TabHome',
  TabHomeUrlAccountPage = 'TabHomeUrlAccountPage',
  TabHomeUrlAccountLanding = 'TabHomeUrlAccountLanding',
  TabHomeReferralLanding = 'TabHomeReferralLanding',
  TabHomeReferralLandingWithoutPage = 'TabHomeReferralLandingWithoutPage',
  TabHomeReferralLandingCodeOnly = 'TabHomeReferralLandingCodeOnly',
}

/** An address that was opened from a link. The network is an id or a short code. */
type UrlAccountParams = { networkId: string; address: string }

export type TabHomeParamList = {
  [ETabHomeRoutes.TabHome]: undefined
  [ETabHomeRoutes.TabHomeUrlAccountPage]: UrlAccountParams
  [ETabHomeRoutes.TabHomeUrlAccountLanding]: UrlAccountParams
  [ETabHomeRoutes.TabHomeReferralLanding]: { code: string; page: string }
  [ETabHomeRoutes.TabHomeReferralLandingWithoutPage]: { code: string }
  [ETabHomeRoutes.TabHomeReferralLandingCodeOnly]: { code: string }
}
