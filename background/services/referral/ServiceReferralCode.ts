/*
 * Passes questions about invitations, rewards and wallet bindings to the server and keeps a few
 * answers in `simpleDb`. What concerns the member goes through `serviceVudad`, while bindings and
 * the post config go through `callServer` without a member. The member's own code, the post config
 * and the wallets' records can be read from storage without a request. Optional filters are
 * dropped from a request when they are empty.
 */
import type { EExportTimeRange } from '@shared/enums/exportInvites'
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
  WalletReferralRecord,
} from '@shared/types/referral'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { autoSignBoundReferralCodeMessageByHDWallet } from './autoSignBoundReferralCodeMessageByHDWallet'
import { checkAndUpdateReferralCode } from './checkAndUpdateReferralCode'

/**
 * Sent with the paged lists of orders, wallets and payouts. The reward lists further down send no
 * limit.
 */
const limit = 100

/** What is empty stays out of a request. */
const keepSet = <Fields extends object>(fields: Fields): Partial<Fields> => {
  // Works on a copy, so the caller's object stays whole. Every falsy value goes, including 0 and
  // false, so a field where these mean something must not pass through here.
  const kept: Partial<Fields> = { ...fields }
  for (const name in kept) if (!kept[name]) delete kept[name]
  return kept
}

/** Who invited whom: the member's own codes and what they bring, and the codes that wallets are bound to. */
export class ServiceReferralCode extends ServiceBase {
  // The member's invitations.

  @backgroundMethod()
  async getSummaryInfo(): Promise<ReferralSummary> {
    const summary = await this.backgroundApi.serviceVudad.callAsMember('fetchInviteSummary', {})
    // Keeps the stored code up to date for `getMyReferralCode`. A summary without a code leaves
    // the stored one alone, and a failure to store rejects the summary as well.
    if (summary.inviteCode) await this.updateMyReferralCode(summary.inviteCode)
    return summary
  }

  @backgroundMethod()
  getInviteCodeList(): Promise<InviteCodeList> {
    return this.backgroundApi.serviceVudad.callAsMember('fetchInviteCodes', {})
  }

  @backgroundMethod()
  createInviteCode({ note }: { note?: string } = {}): Promise<InviteCode> {
    return this.backgroundApi.serviceVudad.callAsMember('createInviteCode', keepSet({ note }))
  }

  /** An empty note takes the old one away. */
  @backgroundMethod()
  async updateInviteCodeNote(request: { code: string; note: string }): Promise<void> {
    // Sent as it is: `keepSet` would drop an empty note, and the server wouldn't learn that it is
    // to be removed.
    await this.backgroundApi.serviceVudad.callAsMember('updateInviteCodeNote', request)
  }

  @backgroundMethod()
  getLevelDetail(): Promise<ReferralLevelDetail> {
    return this.backgroundApi.serviceVudad.callAsMember('fetchReferralLevels', {})
  }

  @backgroundMethod()
  exportInviteData({ subject, timeRange, inviteCode, tab }: ExportInvitesRequest): Promise<ExportedInvites> {
    // The subject and the range are always sent. Only the code and the tab may be left out.
    const request = { subject, timeRange, ...keepSet({ inviteCode, tab }) }
    const { callServerForFile, serviceVudad } = this.backgroundApi
    // A file needs another kind of call than `callAsMember` makes, so the member is handed to the
    // callback, which passes it on.
    return serviceVudad.askAsMember((member) => callServerForFile('exportInvites', request, { member }))
  }

  @backgroundMethod()
  getHardwareSalesRewardHistory(cursor?: string): Promise<ReferralPage<ReferredOrder>> {
    // The first page is asked for without a cursor, which then stays out of the request.
    const request = { limit, ...keepSet({ cursor }) }
    return this.backgroundApi.serviceVudad.callAsMember('fetchReferredOrders', request)
  }

  @backgroundMethod()
  getEarnWalletHistory(cursor?: string): Promise<ReferredWallets> {
    const request = { subject: 'Earn' as const, limit, ...keepSet({ cursor }) }
    return this.backgroundApi.serviceVudad.callAsMember('fetchReferredWallets', request)
  }

  /** What was paid out to the member. */
  @backgroundMethod()
  getEarnRewardHistory(cursor?: string): Promise<ReferralPage<ReferralPayout>> {
    const request = { limit, ...keepSet({ cursor }) }
    return this.backgroundApi.serviceVudad.callAsMember('fetchRewardPayouts', request)
  }

  @backgroundMethod()
  getHardwareSales(
    cursor?: string,
    timeRange?: EExportTimeRange,
    inviteCode?: string,
  ): Promise<ReferralPage<HardwareReward>> {
    const request = { subject: 'HardwareSales' as const, ...keepSet({ cursor, timeRange, inviteCode }) }
    return this.backgroundApi.serviceVudad.callAsMember('fetchHardwareRewards', request)
  }

  /**
   * The code comes before the range here, and after it in `getHardwareSales`. Since both are
   * optional, callers have to mind the order.
   */
  @backgroundMethod()
  getHardwareCumulativeRewards(
    inviteCode?: string,
    timeRange?: EExportTimeRange,
  ): Promise<{ fiatValue: string }> {
    const request = keepSet({ inviteCode, timeRange })
    return this.backgroundApi.serviceVudad.callAsMember('fetchHardwareCumulativeRewards', request)
  }

  @backgroundMethod()
  getEarnReward(
    cursor?: string,
    availableOnly?: boolean,
    timeRange?: EExportTimeRange,
    inviteCode?: string,
  ): Promise<EarnRewardRecords> {
    // False and undefined both mean no filter: the status is then left out and doesn't ask for the
    // rewards that are unavailable.
    const status = availableOnly ? ('AVAILABLE' as const) : undefined
    const request = keepSet({ cursor, status, timeRange, inviteCode })
    return this.backgroundApi.serviceVudad.callAsMember('fetchEarnRewards', request)
  }

  @backgroundMethod()
  getPerpsRecords(
    timeRange?: EExportTimeRange,
    inviteCode?: string,
    status?: string,
  ): Promise<PerpsRewardRecords> {
    // The status is passed on as given, unlike in `getEarnReward`, which makes it from a flag.
    const request = keepSet({ timeRange, inviteCode, status })
    return this.backgroundApi.serviceVudad.callAsMember('fetchPerpsRewards', request)
  }

  /** The code and its id come from the member's e-mail. A wrong one gives `ok: false`. */
  @backgroundMethod()
  updatePayoutAddress(request: PayoutAddress & { uuid: string; emailOTP: string }): Promise<{ ok: boolean }> {
    return this.backgroundApi.serviceVudad.callAsMember('updatePayoutAddress', request)
  }

  @backgroundMethod()
  updateMyReferralCode(code: string): Promise<void> {
    return this.backgroundApi.simpleDb.referralCode.updateMyReferralCode(code)
  }

  @backgroundMethod()
  getMyReferralCode(): Promise<string | undefined> {
    return this.backgroundApi.simpleDb.referralCode.getMyReferralCode()
  }

  /** What is known here, without asking. */
  @backgroundMethod()
  getPostConfig(): Promise<ReferralPostConfig | undefined> {
    return this.backgroundApi.simpleDb.referralCode.getPostConfig()
  }

  /**
   * Stored only after the server has answered, so a failed request leaves the earlier config for
   * `getPostConfig`.
   */
  @backgroundMethod()
  async fetchPostConfig(): Promise<ReferralPostConfig> {
    const postConfig = await this.backgroundApi.callServer('fetchReferralPostConfig', {})
    await this.backgroundApi.simpleDb.referralCode.savePostConfig(postConfig)
    return postConfig
  }

  // The user's wallets, and who invited their owner.

  @backgroundMethod()
  getWalletReferralCode(wallet: { walletId: string }): Promise<WalletReferralRecord | undefined> {
    return this.backgroundApi.simpleDb.referralCode.getWalletReferralCode(wallet)
  }

  @backgroundMethod()
  async checkWalletIsBoundReferralCode({
    address,
    networkId,
  }: {
    address: string
    networkId: string
  }): Promise<boolean> {
    // Asks the server about an address on a network, whereas `getWalletReferralCode` reads the
    // record kept here by wallet id.
    const { isBound } = await this.backgroundApi.callServer('checkWalletBinding', { address, networkId })
    return isBound
  }

  autoSignBoundReferralCodeMessageByHDWallet = this.forScreens(autoSignBoundReferralCodeMessageByHDWallet)

  /** Rejects with the reason when the server doesn't take the code, or not for this wallet. */
  @backgroundMethod()
  async boundReferralCodeWithSignedMessage({
    networkId,
    address,
    pubkey,
    referralCode: inviteCode,
    signature,
  }: {
    networkId: string
    address: string
    pubkey: string
    referralCode: string
    signature: string
  }): Promise<true> {
    // The server knows the referral code as `inviteCode`, hence the other name.
    const binding = { networkId, address, pubkey, inviteCode, signature }
    await this.backgroundApi.callServer('bindWallet', binding)
    // Reached only when the server has accepted the binding. Callers never get false and have to
    // catch the rejection instead.
    return true
  }

  checkAndUpdateReferralCode = this.forScreens(checkAndUpdateReferralCode)

  /**
   * Has no `backgroundMethod` decorator, unlike the methods around it, and leaves the server's
   * answer untyped.
   */
  async bindPerpsWallet(binding: PerpsWalletBinding): Promise<unknown> {
    return this.backgroundApi.callServer('bindPerpsWallet', binding)
  }

  /**
   * Goes by address and network, not by member, so the question can be put for a wallet alone.
   */
  @backgroundMethod()
  getInviteeRewards(account: { address: string; networkId: string }): Promise<InviteeRewards> {
    return this.backgroundApi.callServer('fetchInviteeRewards', account)
  }
}
