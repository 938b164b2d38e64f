/*
 * Keeps sent Bitcoin stakes in the simple database and turns them into provisional portfolio
 * entries. Reading is also the clean-up: list looks up what became of each of the account's kept
 * transactions and removes the failed and cancelled ones, and describe builds on that result. A
 * stake that succeeded stays until dropListed is given its txId.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { BabylonTrackingItem, EarnPortfolioItem } from '@shared/types/earn'
import { getApiAccount } from '../account/queries/getApiAccount'
import { readTxOutcome } from '../journal/getTxOutcome'

type Account = { accountId: string; networkId: string }

/** Bitcoin stakes that were sent, and that the server doesn't list yet. */
export class TrackedStakes {
  constructor(private readonly backgroundApi: BackgroundApi) {}

  private get store() {
    return this.backgroundApi.simpleDb.babylonSync
  }

  async list(account: Account): Promise<BabylonTrackingItem[]> {
    const { backgroundApi } = this
    const items = (await this.store.getTrackingList()).filter(
      ({ accountId, networkId }) => accountId === account.accountId && networkId === account.networkId,
    )
    if (items.length === 0) return []
    const apiAccount = await getApiAccount({ ...account, backgroundApi })
    const outcomes = await Promise.all(
      items.map(({ txId }) => readTxOutcome({ backgroundApi, ...apiAccount, txId })),
    )
    // outcomes runs parallel to items, so the index joins the two. A transaction without an
    // outcome counts as not lost and stays tracked.
    const isLost = (index: number) => ['failed', 'cancelled'].includes(outcomes[index]?.state ?? '')
    await this.drop(items.filter((_, index) => isLost(index)))
    return items.filter((_, index) => !isLost(index))
  }

  add(item: BabylonTrackingItem): Promise<void> {
    return this.store.addTrackingItem(item)
  }

  /** The server tells of these by itself from now on. */
  async dropListed(listed: readonly Pick<EarnPortfolioItem, 'txId'>[]): Promise<void> {
    await this.drop(listed)
  }

  async describe(account: Account): Promise<EarnPortfolioItem[]> {
    const items = await this.list(account)
    // With createAt 1000 and minStakeTerm 500 an entry runs from 1000 to 1500; if either is
    // missing or 0, both times are left out.
    return items
      .filter(({ action }) => action === 'stake')
      .map(({ amount, createAt, minStakeTerm }) => ({
        txId: '',
        status: 'local_pending_activation',
        amount,
        fiatValue: '',
        lockBlocks: 0,
        isOverflow: '',
        ...(createAt && minStakeTerm && { startTime: createAt, endTime: createAt + minStakeTerm }),
      }))
  }

  private async drop(items: readonly { txId: string }[]): Promise<void> {
    if (items.length > 0) await this.store.removeTrackingItem({ txIds: items.map(({ txId }) => txId) })
  }
}
