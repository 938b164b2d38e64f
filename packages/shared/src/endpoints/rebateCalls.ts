/*
 * Describes the calls about referrals and their rewards by method, path and types; nothing is sent
 * from here, and `serverCalls` takes the table in. Entries may share a path: listing and creating
 * invite codes differ by method, orders and payouts by the `subject` written into the path's
 * query. Elsewhere `subject` is a field of the request, fixed by its type. The `:code` in the path
 * for notes is filled from the request's field of that name, so the two must be renamed together.
 * No entry sets `everyRowCounts`, so a row that can't be read is left out and the others still
 * arrive.
 */
import type {
  EarnRewardRecords,
  ExportedInvites,
  ExportInvitesRequest,
  HardwareReward,
  InviteCode,
  InviteCodeList,
  InviteeRewards,
  PayoutAddress,
  PerpsRewardRecords,
  PerpsWalletBinding,
  ReferralLevelDetail,
  ReferralPage,
  ReferralPayout,
  ReferralPostConfig,
  ReferralSummary,
  ReferredOrder,
  ReferredWallets,
  RewardFilter,
  WalletBinding,
} from '@shared/types/referral'
import { get, post, type Nothing } from './defineCall'

/**
 * Asks for one page of a list: `limit` is required, and `cursor` is left out for the first page.
 * For orders and payouts both go out beside the subject that already stands in the path.
 */
type Part = { limit: number; cursor?: string }

/** Who invited whom, and what it brought. Those about the member's own invitations go by `serviceVudad.callAsMember`. */
export const rebateCalls = {
  fetchInviteSummary: get<Nothing, ReferralSummary>('/rebate/v1/invite/summary'),
  fetchInviteCodes: get<Nothing, InviteCodeList>('/rebate/v1/invite/codes'),
  createInviteCode: post<{ note?: string }, InviteCode>('/rebate/v1/invite/codes'),
  updateInviteCodeNote: post<{ code: string; note: string }, Nothing>('/rebate/v1/invite/codes/:code/note'),
  fetchReferralLevels: get<Nothing, ReferralLevelDetail>('/rebate/v1/invite/levels'),
  /** The newest first, as all lists here. */
  fetchReferredOrders: get<Part, ReferralPage<ReferredOrder>>(
    '/rebate/v1/invite/history?subject=HardwareSales',
  ),
  fetchRewardPayouts: get<Part, ReferralPage<ReferralPayout>>('/rebate/v1/invite/history?subject=Earn'),
  fetchReferredWallets: get<Part & { subject: 'Earn' }, ReferredWallets>('/rebate/v1/wallet/invite-history'),
  fetchHardwareRewards: get<
    RewardFilter & { subject: 'HardwareSales'; cursor?: string },
    ReferralPage<HardwareReward>
  >('/rebate/v1/invite/records'),
  /** In the page's currency. */
  fetchHardwareCumulativeRewards: get<RewardFilter, { fiatValue: string }>(
    '/rebate/v1/invite/hardware-cumulative-rewards',
  ),
  fetchEarnRewards: get<RewardFilter & { cursor?: string; status?: 'AVAILABLE' }, EarnRewardRecords>(
    '/rebate/v1/invite/earn-records',
  ),
  fetchPerpsRewards: get<RewardFilter & { status?: string }, PerpsRewardRecords>(
    '/rebate/v1/invite/perps-records',
  ),
  /** Comes as a file: `callServerForFile` reads it. */
  exportInvites: get<ExportInvitesRequest, ExportedInvites>('/rebate/v1/invite/export'),
  /** With a code from the member's e-mail. */
  updatePayoutAddress: post<PayoutAddress & { uuid: string; emailOTP: string }, { ok: boolean }>(
    '/rebate/v1/invite/payout-address',
  ),

  fetchReferralPostConfig: get<Nothing, ReferralPostConfig>('/rebate/v1/invite/post-config'),
  checkWalletBinding: get<{ address: string; networkId: string }, { isBound: boolean }>(
    '/rebate/v1/wallet/binding',
  ),
  bindWallet: post<WalletBinding, Nothing>('/rebate/v1/wallet/bind'),
  bindPerpsWallet: post<PerpsWalletBinding, Nothing>('/rebate/v1/wallet/perps/bind-wallet'),
  fetchInviteeRewards: get<{ address: string; networkId: string }, InviteeRewards>(
    '/rebate/v1/wallet/invitee-rewards',
  ),
}
