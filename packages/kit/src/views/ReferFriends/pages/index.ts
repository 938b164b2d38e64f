/*
 * Maps the routes of this feature to their pages, once for the modal and once for the tab. Pages
 * are given as dynamic imports, so their code can load when it is needed. Both tables draw on the
 * same loaders, so a page is the same component in either place.
 */
import { page, type PageTable } from '@kit/routes/pageTable'
import {
  EModalReferFriendsRoutes,
  ETabReferFriendsRoutes,
  type ModalReferFriendsParamList,
  type TabReferFriendsParamList,
} from '@shared/routes'

/**
 * The loaders named here serve both tables. The invited-by-friend, wallet address and address
 * editing pages exist in the modal alone, so their imports are written in place.
 */
const loadIntroduction = () => import('./ReferAFriend')
const loadDashboard = () => import('./InviteReward')
const loadReferred = () => import('./YourReferred')
const loadHardwareRewards = () => import('./HardwareSalesReward')
const loadEarnRewards = () => import('./EarnReward')
const loadPayouts = () => import('./RewardDistributionHistory')
const loadLevels = () => import('./ReferralLevel')

/**
 * With satisfies the table is checked against the route params while keeping its own exact type. A
 * new page that should also open in the tab needs a second entry below, with its path in rewrite;
 * the introduction takes the root path there.
 */
export const referFriendsPages = {
  [EModalReferFriendsRoutes.ReferAFriend]: page(loadIntroduction),
  [EModalReferFriendsRoutes.InvitedByFriend]: page(() => import('./InvitedByFriend')),
  [EModalReferFriendsRoutes.InviteReward]: page(loadDashboard),
  [EModalReferFriendsRoutes.YourReferred]: page(loadReferred),
  [EModalReferFriendsRoutes.YourReferredWalletAddresses]: page(() => import('./YourReferredWalletAddresses')),
  [EModalReferFriendsRoutes.HardwareSalesReward]: page(loadHardwareRewards),
  [EModalReferFriendsRoutes.EarnReward]: page(loadEarnRewards),
  [EModalReferFriendsRoutes.RewardDistributionHistory]: page(loadPayouts),
  [EModalReferFriendsRoutes.ReferralLevel]: page(loadLevels),
  [EModalReferFriendsRoutes.EditAddress]: page(() => import('./EditAddress')),
} satisfies PageTable<ModalReferFriendsParamList>

/** The same with addresses. */
export const referFriendsTabPages = {
  [ETabReferFriendsRoutes.TabReferAFriend]: page(loadIntroduction, { rewrite: '/', headerShown: false }),
  [ETabReferFriendsRoutes.TabInviteReward]: page(loadDashboard, {
    rewrite: '/invite-reward',
    headerShown: false,
  }),
  [ETabReferFriendsRoutes.TabYourReferred]: page(loadReferred, {
    rewrite: '/your-referred',
    headerShown: false,
  }),
  [ETabReferFriendsRoutes.TabHardwareSalesReward]: page(loadHardwareRewards, {
    rewrite: '/hardware-sales-reward',
    headerShown: false,
  }),
  [ETabReferFriendsRoutes.TabEarnReward]: page(loadEarnRewards, {
    rewrite: '/earn-reward',
    headerShown: false,
  }),
  [ETabReferFriendsRoutes.TabRewardDistributionHistory]: page(loadPayouts, {
    rewrite: '/reward-distribution-history',
    headerShown: false,
  }),
  [ETabReferFriendsRoutes.TabReferralLevel]: page(loadLevels, {
    rewrite: '/referral-level',
    headerShown: false,
  }),
} satisfies PageTable<TabReferFriendsParamList>
