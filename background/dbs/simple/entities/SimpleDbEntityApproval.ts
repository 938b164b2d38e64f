/*
 * Stores when each of four notices about token approvals was last shown, next to a pair of day
 * counts. The public methods come in get and update pairs that differ in the notice they name and
 * in how the key is built, and they all end in getShown or setShown. Nothing here compares the
 * stored times with the day counts.
 */
import { buildApprovalRevokeSuggestionKey } from '../buildApprovalRevokeSuggestionKey'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type Owner = Parameters<typeof buildApprovalRevokeSuggestionKey>[0]
type NetworkAccount = { networkId: string; accountId: string }
type Shown = { lastShowTime: number }
type ResurfaceDays = { approvalResurfaceDays: number; approvalAlertResurfaceDays: number }

type Notice = 'riskRevokeSuggestion' | 'inactiveRevokeSuggestion' | 'riskAlert' | 'inactiveAlert'

type Approvals = { shown?: Partial<Record<Notice, Record<string, Shown>>>; resurfaceDays?: ResurfaceDays }

/**
 * Alerts are filed by network and account: account a on evm--1 has the key evm--1_a, so the same
 * account on another network has a time of its own.
 */
const buildAlertKey = ({ networkId, accountId }: NetworkAccount) => `${networkId}_${accountId}`

/** When the user was last told of token approvals that are better taken back. */
export class SimpleDbEntityApproval extends SimpleDbEntityBase<Approvals> {
  readonly entityName = simpleDbEntityNames.approval

  /**
   * Suggestions go by the shared key builder, alerts by buildAlertKey. A reader and its updater
   * have to use the same notice and builder, or a stored time isn't found again.
   */
  getRiskApprovalsRevokeSuggestionConfig(owner: Owner): Promise<Shown | undefined> {
    return this.getShown('riskRevokeSuggestion', buildApprovalRevokeSuggestionKey(owner))
  }

  updateRiskApprovalsRevokeSuggestionConfig(owner: Owner): Promise<void> {
    return this.setShown('riskRevokeSuggestion', buildApprovalRevokeSuggestionKey(owner))
  }

  getInactiveApprovalsRevokeSuggestionConfig(owner: Owner): Promise<Shown | undefined> {
    return this.getShown('inactiveRevokeSuggestion', buildApprovalRevokeSuggestionKey(owner))
  }

  updateInactiveApprovalsRevokeSuggestionConfig(owner: Owner): Promise<void> {
    return this.setShown('inactiveRevokeSuggestion', buildApprovalRevokeSuggestionKey(owner))
  }

  getRiskApprovalsAlertConfig(account: NetworkAccount): Promise<Shown | undefined> {
    return this.getShown('riskAlert', buildAlertKey(account))
  }

  updateRiskApprovalsAlertConfig(account: NetworkAccount): Promise<void> {
    return this.setShown('riskAlert', buildAlertKey(account))
  }

  getInactiveApprovalsAlertConfig(account: NetworkAccount): Promise<Shown | undefined> {
    return this.getShown('inactiveAlert', buildAlertKey(account))
  }

  updateInactiveApprovalsAlertConfig(account: NetworkAccount): Promise<void> {
    return this.setShown('inactiveAlert', buildAlertKey(account))
  }

  async getApprovalResurfaceDaysConfig(): Promise<ResurfaceDays | undefined> {
    return (await this.getRawData())?.resurfaceDays
  }

  async updateApprovalResurfaceDaysConfig({
    approvalResurfaceDays,
    approvalAlertResurfaceDays,
  }: ResurfaceDays): Promise<void> {
    // The current value is spread first, so new day counts leave the times of the notices in
    // place.
    await this.setRawData((current) => ({
      ...current,
      resurfaceDays: { approvalResurfaceDays, approvalAlertResurfaceDays },
    }))
  }

  private async getShown(notice: Notice, key: string): Promise<Shown | undefined> {
    // Undefined stands for a notice that has no stored time under this key.
    return (await this.getRawData())?.shown?.[notice]?.[key]
  }

  private async setShown(notice: Notice, key: string): Promise<void> {
    await this.setRawData((current) => {
      // Both levels are copied from the current value, so a new time for one key keeps the other
      // keys of this notice and the other notices. Date.now() makes it milliseconds.
      const times = { ...current?.shown?.[notice], [key]: { lastShowTime: Date.now() } }
      return { ...current, shown: { ...current?.shown, [notice]: times } }
    })
  }
}
