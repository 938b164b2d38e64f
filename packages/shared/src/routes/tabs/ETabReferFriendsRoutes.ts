/**
 * Names the pages of the referral stack and types their parameters. `TabEarnReward` alone takes
 * one, an optional title, and may be opened without it; for the others `undefined` makes passing
 * parameters a type error.
 */
export enum ETabReferFriendsRoutes {
  TabReferAFriend = 'TabReferAFriend',
  TabInviteReward = 'TabInviteReward',
  TabYourReferred = 'TabYourReferred',
  TabHardwareSalesReward = 'TabHardwareSalesReward',
  TabEarnReward = 'TabEarnReward',
  TabRewardDistributionHistory = 'TabRewardDistributionHistory',
  TabReferralLevel = 'TabReferralLevel',
}

export type TabReferFriendsParamList = {
  [ETabReferFriendsRoutes.TabReferAFriend]: undefined
  [ETabReferFriendsRoutes.TabInviteReward]: undefined
  [ETabReferFriendsRoutes.TabYourReferred]: undefined
  [ETabReferFriendsRoutes.TabHardwareSalesReward]: undefined
  [ETabReferFriendsRoutes.TabEarnReward]: { title?: string } | undefined
  [ETabReferFriendsRoutes.TabRewardDistributionHistory]: undefined
  [ETabReferFriendsRoutes.TabReferralLevel]: undefined
}
