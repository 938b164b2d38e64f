/**
 * Names the perps pages and types their parameters. Only the page for take-profit and stop-loss
 * takes any, since it must know which coin it works on; a call to one of the others needs just the
 * screen's name.
 */
export enum EModalPerpRoutes {
  PerpTradersHistoryList = 'PerpTradersHistoryList',
  MobilePerpMarket = 'MobilePerpMarket',
  MobileTokenSelector = 'MobileTokenSelector',
  MobileSetTpsl = 'MobileSetTpsl',
  MobileDepositWithdrawModal = 'MobileDepositWithdrawModal',
  PerpsInviteeRewardModal = 'PerpsInviteeRewardModal',
}

export type ModalPerpParamList = {
  [EModalPerpRoutes.PerpTradersHistoryList]: undefined
  [EModalPerpRoutes.MobilePerpMarket]: undefined
  [EModalPerpRoutes.MobileTokenSelector]: undefined
  /** Take-profit and stop-loss of the position in one coin. */
  [EModalPerpRoutes.MobileSetTpsl]: { coin: string; szDecimals: number; assetId: number; isMobile?: boolean }
  [EModalPerpRoutes.MobileDepositWithdrawModal]: undefined
  [EModalPerpRoutes.PerpsInviteeRewardModal]: undefined
}
