/*
 * Types the pages of the referral programme. Most open bare and so can't count on data from their
 * opener. The list of one wallet's referred addresses is the exception: it is handed both its
 * items and their networks.
 */
import type { EExportTab } from '@shared/enums/exportInvites'
import type { ReferralNetwork, ReferredAddress } from '@shared/types/referral'

export enum EModalReferFriendsRoutes {
  ReferAFriend = 'ReferAFriend',
  InvitedByFriend = 'InvitedByFriend',
  YourReferred = 'YourReferred',
  YourReferredWalletAddresses = 'YourReferredWalletAddresses',
  HardwareSalesReward = 'HardwareSalesReward',
  InviteReward = 'InviteReward',
  EditAddress = 'EditAddress',
  EarnReward = 'EarnReward',
  RewardDistributionHistory = 'RewardDistributionHistory',
  ReferralLevel = 'ReferralLevel',
}

export type ModalReferFriendsParamList = {
  [EModalReferFriendsRoutes.ReferAFriend]: undefined
  /**
   * The code is required, so the page can't be opened without one.
   */
  [EModalReferFriendsRoutes.InvitedByFriend]: { code: string }
  [EModalReferFriendsRoutes.YourReferred]: undefined
  /** One wallet's addresses and the networks they speak of. */
  [EModalReferFriendsRoutes.YourReferredWalletAddresses]: {
    items: ReferredAddress[]
    networks: ReferralNetwork[]
  }
  [EModalReferFriendsRoutes.HardwareSalesReward]: undefined
  [EModalReferFriendsRoutes.InviteReward]: undefined
  /** The networks on which rewards are paid. */
  [EModalReferFriendsRoutes.EditAddress]: { enabledNetworks?: string[] } | undefined
  /**
   * Both fields and the object itself may be missing, so the page needs a default title and tab.
   */
  [EModalReferFriendsRoutes.EarnReward]: { title?: string; tab?: EExportTab } | undefined
  [EModalReferFriendsRoutes.RewardDistributionHistory]: undefined
  [EModalReferFriendsRoutes.ReferralLevel]: undefined
}
