/**
 * Names that follow the scheme in the app's own deep links.
 */
export enum EKelvraDeepLinkPath {
  url_account = 'url_account',
  market_detail = 'market_detail',
  invite_share = 'invite_share',
  invited_by_friend = 'invited_by_friend',
  cross_device_transfer = 'cross_device_transfer',
}
