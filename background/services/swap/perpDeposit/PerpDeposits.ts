import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appIsLockedAtom, perpsDepositOrderAtom } from '@background/states/atoms'
import { PERPS_NETWORK_ID } from '@shared/constants/perps'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { PerpDepositOrder } from '@shared/types/perpDepositOrder'
import { fetchPerpDepositOrderStatus, showDeposit } from './fetchPerpDepositOrderStatus'
import { readPerpDeposit } from './readPerpDeposit'

/** Who waits long is asked less and less often: of some deposits nobody will ever know. */
const nextLook = (waitedMs: number) => Math.min(Math.max(waitedMs / 20, 1000), 60_000)

/** Follows the deposits of all accounts until they have arrived at the exchange. */
export class PerpDeposits {
  private timer: ReturnType<typeof setTimeout> | undefined
  /** The newest call takes over: a pass of the one before schedules nothing. */
  private pass: symbol | undefined

  constructor(private readonly backgroundApi: BackgroundApi) {}

  /** Writes down what a payment deposits, before it goes out. Answers whether it deposits anything. */
  async keep(tx: Pick<AccountHistoryTx, 'decodedTx' | 'swapInfo'>): Promise<boolean> {
    const deposit = readPerpDeposit(tx)
    if (!deposit) return false
    const { accountId = deposit.payerId, fromTxId } = deposit
    const { serviceAccount } = this.backgroundApi
    const owner = await serviceAccount
      .getAccount({ accountId, networkId: PERPS_NETWORK_ID })
      .catch(() => undefined)
    const order: PerpDepositOrder = { ...deposit, indexedAccountId: owner?.indexedAccountId }
    await this.change((orders) => [...orders.filter((known) => known.fromTxId !== fromTxId), order])
    if (tx.swapInfo) await showDeposit({ backgroundApi: this.backgroundApi, order, payout: 'waiting' })
    void this.follow()
    return true
  }

  drop(txId: string): Promise<void> {
    return this.change((orders) => orders.filter(({ fromTxId }) => fromTxId !== txId))
  }

  forget(accountIds: string[]): Promise<void> {
    return this.change((orders) => orders.filter(({ payerId }) => !accountIds.includes(payerId)))
  }

  async follow(since = Date.now()): Promise<void> {
    clearTimeout(this.timer)
    const pass = Symbol('deposits')
    this.pass = pass
    const { orders } = await perpsDepositOrderAtom.get()
    if (orders.length === 0) return
    const { backgroundApi } = this
    // Nobody would see the notice. Who can't be asked now is asked again.
    if (!(await appIsLockedAtom.get())) {
      await Promise.allSettled(orders.map((order) => fetchPerpDepositOrderStatus({ backgroundApi, order })))
    }
    if (this.pass === pass)
      this.timer = setTimeout(() => void this.follow(since), nextLook(Date.now() - since))
  }

  private async change(update: (orders: PerpDepositOrder[]) => PerpDepositOrder[]): Promise<void> {
    await perpsDepositOrderAtom.set(({ orders }) => ({ orders: update(orders) }))
  }
}
