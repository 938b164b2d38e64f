export enum EModalRewardCenterRoutes {
  RewardCenter = 'RewardCenter',
}

export type ModalRewardCenterParamList = {
  /** Opened from a link it has no account yet. */
  [EModalRewardCenterRoutes.RewardCenter]:
    | { accountId: string; networkId: string; walletId: string }
    | undefined
}
