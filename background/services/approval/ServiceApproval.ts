/*
 * Lists what contracts may move of an account's tokens, reads single allowances, and decides when
 * a reminder to revoke approvals is due. Listing is left to fetchAccountApprovals, run in an abort
 * group that all calls share. Reminders work in pairs: an update method records that one was
 * shown, and the matching shouldShow method compares the age of that record with a period in days.
 * Suggestions are recorded by owner and wallet seed, alerts by network and account, and the two
 * have separate periods.
 */
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { AbortGroup } from '../../api/AbortGroup'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { fetchAccountApprovals } from './fetchAccountApprovals'
import type { AccountApprovals, ApprovalsQuery } from './fetchAccountApprovals'

type Owner = { accountId: string; indexedAccountId?: string }
type NetworkAccount = { networkId: string; accountId: string }
/**
 * The first period applies to suggestions, the second to alerts.
 */
type ResurfaceDays = { approvalResurfaceDays: number; approvalAlertResurfaceDays: number }
/**
 * Undefined means that it was never shown. The time is in milliseconds, as Date.now() gives it.
 */
type Shown = { lastShowTime: number } | undefined

/**
 * Holds as long as no periods have been stored.
 */
const defaultDays: ResurfaceDays = { approvalResurfaceDays: 14, approvalAlertResurfaceDays: 30 }

/**
 * What was never shown has an infinite age and is due under any finite period. The limit itself
 * isn't due yet: with 14 days, a reminder stays away at exactly 14 days and returns a millisecond
 * later.
 */
function checkIsDue(shown: Shown, days: number): boolean {
  const age = Date.now() - (shown?.lastShowTime ?? -Infinity)
  // A clock that ran ahead would put the reminder off for as long.
  return age < 0 || age > getTimeDurationMs({ day: days })
}

/** What contracts may move of accounts' tokens, and when to remind of it. */
export class ServiceApproval extends ServiceBase {
  /**
   * The group isn't told which account a request is for, so an abort can't be narrowed to one.
   */
  private readonly listRequests = new AbortGroup()

  @backgroundMethod()
  fetchAccountApprovals(query: ApprovalsQuery): Promise<AccountApprovals> {
    const { backgroundApi } = this
    // The query is spread first, so it can't replace the background or the signal. The signal
    // reaches only the server request: an abort rejects the list, but lookups already sent to
    // nodes run on.
    return this.listRequests.run((signal) => fetchAccountApprovals({ ...query, backgroundApi, signal }))
  }

  /** Of all accounts. The requests reject. */
  @backgroundMethod()
  async abortFetchAccountApprovals(): Promise<void> {
    this.listRequests.abort()
  }

  /** What the token itself says: a whole number of its smallest unit. */
  @backgroundMethod()
  async fetchAllowance({
    accountId,
    networkId,
    ...approval
  }: NetworkAccount & { tokenAddress: string; owner: string; spender: string }): Promise<string> {
    // The vault is chosen by account and network; what remains of the argument, the token, owner
    // and spender, goes to it unchanged.
    const vault = await vaultFactory.getVault({ accountId, networkId })
    return vault.fetchAllowance(approval)
  }

  /**
   * This only reads. The suggestion stays due until updateRiskApprovalsRevokeSuggestionConfig
   * records that it was shown.
   */
  @backgroundMethod()
  async shouldShowRiskApprovalsRevokeSuggestion(owner: Owner): Promise<boolean> {
    const seed = await this.findSeed(owner)
    return this.checkIsSuggestionDue(await this.store.getRiskApprovalsRevokeSuggestionConfig(seed))
  }

  @backgroundMethod()
  async shouldShowInactiveApprovalsRevokeSuggestion(owner: Owner): Promise<boolean> {
    const seed = await this.findSeed(owner)
    return this.checkIsSuggestionDue(await this.store.getInactiveApprovalsRevokeSuggestionConfig(seed))
  }

  /** It was shown now. */
  @backgroundMethod()
  async updateRiskApprovalsRevokeSuggestionConfig(owner: Owner): Promise<void> {
    await this.store.updateRiskApprovalsRevokeSuggestionConfig(await this.findSeed(owner))
  }

  @backgroundMethod()
  async updateInactiveApprovalsRevokeSuggestionConfig(owner: Owner): Promise<void> {
    // The seed is found in the same way as for the check, so that both use the same key.
    await this.store.updateInactiveApprovalsRevokeSuggestionConfig(await this.findSeed(owner))
  }

  @backgroundMethod()
  async shouldShowRiskApprovalsAlert(account: NetworkAccount): Promise<boolean> {
    return this.checkIsAlertDue(await this.store.getRiskApprovalsAlertConfig(account))
  }

  @backgroundMethod()
  async shouldShowInactiveApprovalsAlert(account: NetworkAccount): Promise<boolean> {
    return this.checkIsAlertDue(await this.store.getInactiveApprovalsAlertConfig(account))
  }

  @backgroundMethod()
  async updateRiskApprovalsAlertConfig({ networkId, accountId }: NetworkAccount): Promise<void> {
    // Passes on just these two fields, whatever else the caller's object holds.
    await this.store.updateRiskApprovalsAlertConfig({ networkId, accountId })
  }

  @backgroundMethod()
  async updateInactiveApprovalsAlertConfig({ networkId, accountId }: NetworkAccount): Promise<void> {
    await this.store.updateInactiveApprovalsAlertConfig({ networkId, accountId })
  }

  /** Counts for what was shown before, too. */
  @backgroundMethod()
  async updateApprovalResurfaceDaysConfig(days: ResurfaceDays): Promise<void> {
    await this.store.updateApprovalResurfaceDaysConfig(days)
  }

  @backgroundMethod()
  async getApprovalResurfaceDaysConfig(): Promise<ResurfaceDays> {
    // A stored setting replaces the defaults as a whole and isn't merged with them, so both
    // periods have to be stored together.
    return (await this.store.getApprovalResurfaceDaysConfig()) ?? defaultDays
  }

  private get store() {
    return this.backgroundApi.simpleDb.approval
  }

  /** The wallets of one seed are reminded together. */
  private async findSeed(owner: Owner): Promise<Owner & { xfp?: string }> {
    const { accountId } = owner
    // These accounts are recorded without an xfp, and no wallet is looked up for them.
    if (accountHelpers.isOthersAccount({ accountId })) return owner
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    const wallet = await this.backgroundApi.serviceAccount.getWalletSafe({ walletId })
    // If the wallet isn't found, xfp is undefined and the owner's own ids are all there is to go
    // by.
    return { ...owner, xfp: wallet?.xfp }
  }

  /**
   * The period is read at each check and not kept with the time of showing, so a changed setting
   * applies at once.
   */
  private async checkIsSuggestionDue(shown: Shown): Promise<boolean> {
    return checkIsDue(shown, (await this.getApprovalResurfaceDaysConfig()).approvalResurfaceDays)
  }

  private async checkIsAlertDue(shown: Shown): Promise<boolean> {
    return checkIsDue(shown, (await this.getApprovalResurfaceDaysConfig()).approvalAlertResurfaceDays)
  }
}
