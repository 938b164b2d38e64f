import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import type { KeptEarnOrder } from '@background/dbs/simple/entities/SimpleDbEntityEarnOrders'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { explainDroppedTx } from '@shared/helpers/explainDroppedTx'
import { retry } from '@shared/helpers/retry'
import { Semaphore } from '@shared/helpers/Semaphore'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { createPolling } from '../../journal/createPolling'
import { readTxOutcome } from '../../journal/getTxOutcome'

const { Confirmed, Dropped, Failed, Pending } = EDecodedTxStatus

const statuses = { waiting: Pending, succeeded: Confirmed, failed: Failed, cancelled: Dropped } as const

const log = defaultLogger.staking.order

/**
 * The orders that payments of this device carry out. The journal says what became of a payment; the server is told when
 * it was sent, when it was sped up and when it was over, again and again until it has heard.
 */
export class EarnOrders {
  private readonly reports = new Semaphore()
  private isOwed = false
  /** The failed orders of which the user knows: the server may be told of them again and again. */
  private readonly toldIds = new Set<string>()

  private readonly polling = createPolling({
    checkIsNeeded: async () => this.isOwed,
    run: () => this.reportAll(),
    intervalMs: getTimeDurationMs({ seconds: 30 }),
  })

  constructor(private readonly backgroundApi: BackgroundApi) {}

  private get store() {
    return this.backgroundApi.simpleDb.earnOrders
  }

  /** Before its payment goes out: whatever becomes of the page that sent it, the order is reported. */
  async add({ stakingInfo, replacedId, decodedTx }: AccountHistoryTx): Promise<void> {
    // A speed-up carries out the order that is there.
    if (!stakingInfo?.orderId || replacedId) return
    const { accountId, networkId, owner: accountAddress, xpub, txid: txId } = decodedTx
    const order = { orderId: stakingInfo.orderId, networkId, txId, status: Pending }
    log.addOrder(order)
    await this.store.addOrder({ ...order, accountId, accountAddress, xpub })
  }

  /** Nothing of it has left the device. */
  async drop({ stakingInfo, replacedId }: AccountHistoryTx): Promise<void> {
    if (replacedId) return
    await this.store.removeOrders(({ orderId }) => orderId === stakingInfo?.orderId)
  }

  /** Never fails: who can't be told now is told later. */
  async reportAll(): Promise<void> {
    await this.reports.runExclusive(async () => {
      const orders = await this.store.getOrders().catch(() => [])
      const open = orders.filter(({ status }) => status === Pending)
      const heard = await Promise.all(open.map((order) => this.report(order)))
      this.isOwed = heard.includes(false)
    })
    if (this.isOwed) this.polling.start()
  }

  async forget(accountIds: string[]): Promise<void> {
    await this.store.removeOrders(({ accountId }) => accountIds.includes(accountId))
  }

  private async report(order: KeptEarnOrder): Promise<boolean> {
    let isHeard = false
    await runAndLogFailure('The server has not heard of an earn order', async () => {
      const current = await this.findState(order)
      const { orderId, networkId, txId, status } = current
      if (status === Failed) await this.tellFailure(order)
      if (status !== Pending || txId !== order.reportedTxId) {
        await retry({
          run: () => this.backgroundApi.callServer('reportEarnOrder', { orderId, networkId, txId }),
          retries: 2,
          firstWaitMs: 1000,
        })
        await this.store.updateOrder({ ...current, reportedTxId: txId })
        log.updateOrderStatus({ txId, status })
      }
      isHeard = true
    })
    if (!isHeard) log.updateOrderStatusError({ txId: order.txId, status: order.status })
    return isHeard
  }

  /** After "submitted", nothing else would say so. Of what was refused at once, its page does. */
  private async tellFailure({ orderId, txId, ...account }: KeptEarnOrder): Promise<void> {
    if (this.toldIds.has(orderId)) return
    this.toldIds.add(orderId)
    const { backgroundApi } = this
    const { ended } = (await readTxOutcome({ ...account, backgroundApi, txId })) ?? {}
    if (!ended) return
    const { formatMessage } = appLocale.intl
    // Only what has failed in a block has cost its fee.
    const isInBlock = ended.decodedTx.status === Failed
    backgroundApi.serviceApp.showToast({
      method: 'error',
      title: formatMessage({ id: ETranslations.earn_order_failed }),
      message: isInBlock
        ? formatMessage({ id: ETranslations.earn_order_failed_desc })
        : explainDroppedTx(ended),
      toastId: orderId,
    })
  }

  private async findState(order: KeptEarnOrder): Promise<KeptEarnOrder> {
    const { backgroundApi } = this
    const { accountAddress, networkId, xpub, txId, orderId } = order
    const account = { accountAddress, networkId, xpub }
    const outcome = await readTxOutcome({ backgroundApi, ...account, txId })
    // The user has cleared the history: nobody will ever know more.
    if (!outcome) return { ...order, status: Dropped }
    const status = statuses[outcome.state]
    if (status === Confirmed) return { ...order, status, txId: outcome.txId }
    if (status !== Pending) return { ...order, status }
    // A cancellation under way carries out no order.
    const waiting = await backgroundApi.simpleDb.localHistory.getAccountLocalHistoryPendingTxs(account)
    const newest = waiting.find(({ stakingInfo }) => stakingInfo?.orderId === orderId)
    return { ...order, txId: newest?.decodedTx.txid ?? txId }
  }
}
