/** Where an account is chosen. Each scene keeps its own wallet, account and network. */
export enum EAccountSelectorSceneName {
  home = 'home',
  /** An address that was opened from a link. */
  homeUrlAccount = 'homeUrlAccount',
  swap = 'swap',
  perp = 'perp',
  /** Kept for each site by itself: its scene URL is the site's origin. */
  discover = 'discover',
  addressInput = 'addressInput',
  market = 'market',
  rewardCenter = 'rewardCenter',
}
