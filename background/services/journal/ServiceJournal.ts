import { platform } from '@platform/index'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { POLLING_INTERVAL_FOR_HISTORY } from '@shared/constants/polling'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import type { SignedTx } from '@shared/types/signedTx'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import type { ApiAccount } from '../account/queries/ApiAccount'
import { getApiAccount } from '../account/queries/getApiAccount'
import { createJournal } from './createJournal'
import type { Entry } from './createJournal'
import { createPaymentChain } from './createPaymentChain'
import { createPolling } from './createPolling'
import { enterSigned } from './enterSigned'
import type { SignedPayment } from './enterSigned'
import { findCurrentEntry } from './findCurrentEntry'
import { findPayment } from './findPayment'
import { findRefused } from './findRefused'
import { findSameTransfer } from './findSameTransfer'
import { findWaitingApproval } from './findWaitingApproval'
import { getPaymentState } from './getPaymentState'
import { getTxOutcome } from './getTxOutcome'
import { fetchFollowedRows } from './fetchFollowedRows'
import { fetchWaitingSpends } from './fetchWaitingSpends'
import { moveSwap } from './moveSwap'
import type { StartingSend } from './StartingSend'

/** Long enough to be read twice: whoever misses it may pay again elsewhere. */
const noticeMs = getTimeDurationMs({ seconds: 20 })

type AccountOnNetwork = { accountId: string; networkId: string }

/** The journal of what this device signed and sent. */
export class ServiceJournal extends ServiceBase {
  private readonly journal = createJournal({
    store: {
      getRows: (keys) => this.backgroundApi.simpleDb.localHistory.getRows(keys),
      getFollowedRows: () => fetchFollowedRows(this.backgroundApi),
      changeRow: (key, change) => this.backgroundApi.simpleDb.localHistory.changeRow(key, change),
    },
    chainOf: (tx) => createPaymentChain({ backgroundApi: this.backgroundApi, tx }),
    now: () => Date.now(),
    wait,
    onEnter: async (tx) => {
      await runAndLogFailure('A swap could not be kept', () =>
        this.backgroundApi.serviceSwap.keepSentSwap(tx),
      )
      await runAndLogFailure('An earn order could not be kept', () =>
        this.backgroundApi.serviceStaking.addEarnOrder(tx),
      )
    },
    onEnd: (key) => {
      appEventBus.emit(EAppEventBusNames.HistoryTxStatusChanged, undefined)
      void runAndLogFailure('Ended swaps could not be looked at', () =>
        this.backgroundApi.serviceSwap.reopenSwaps(key),
      )
      void this.backgroundApi.serviceStaking.updateEarnOrders()
    },
    onLateArrival: ({ isWaiting }) => {
      const id = isWaiting ? ETranslations.send_refused_on_its_way : ETranslations.send_refused_went_through
      const title = appLocale.intl.formatMessage({ id })
      this.backgroundApi.serviceApp.showToast({ method: 'message', title, duration: noticeMs })
    },
  })

  private readonly polling = createPolling({
    checkIsNeeded: async () => (await fetchFollowedRows(this.backgroundApi)).size > 0,
    run: () => this.lookAtAll({ isRoutine: true }),
    intervalMs: POLLING_INTERVAL_FOR_HISTORY,
  })

  /** Sends that are being signed: a user who leaves the page of a slow one may ask for the same again. */
  readonly startingSends = new Set<StartingSend>()

  /** The user has confirmed these steps, each known by its `uuid`. */
  @backgroundMethod()
  startSend({
    accountId,
    networkId,
    unsignedTxs,
    transferPayload,
  }: Omit<StartingSend, 'unsignedTx'> & { unsignedTxs: UnsignedTx[] }): void {
    for (const unsignedTx of unsignedTxs) {
      if (unsignedTx.uuid) this.startingSends.add({ accountId, networkId, unsignedTx, transferPayload })
    }
  }

  @backgroundMethod()
  endSend({ unsignedTxs }: { unsignedTxs: UnsignedTx[] }): void {
    const uuids = unsignedTxs.map(({ uuid }) => uuid)
    for (const send of this.startingSends) {
      if (uuids.includes(send.unsignedTx.uuid)) this.startingSends.delete(send)
    }
  }

  /** At the start of the app. */
  init(): void {
    // Whoever comes back wants to know at once.
    platform.appState.subscribe((state) => {
      if (state === 'active') void this.lookAtAll()
    })
    appEventBus.on(EAppEventBusNames.UnlockApp, () => void this.lookAtAll())
    this.follow()
  }

  /** Follows also what was sent before the app was last closed. */
  follow(): void {
    this.polling.start()
  }

  /** Rejects only if the payment has failed for good. */
  async pay(payment: SignedPayment): Promise<{ isAnswered: boolean }> {
    const entry = await enterSigned({ ...payment, backgroundApi: this.backgroundApi })
    return this.send(entry)
  }

  /** An outside wallet sent it as it signed: it is only asked about, and nothing here makes it look failed. */
  async keepSentElsewhere(payment: SignedPayment): Promise<{ isAnswered: boolean }> {
    await runAndLogFailure('A transaction of an outside wallet could not be kept', async () => {
      const entry = await enterSigned({ ...payment, backgroundApi: this.backgroundApi })
      await this.journal.enter(entry)
      this.follow()
      await this.moveSwap(entry.tx)
      void this.backgroundApi.serviceStaking.updateEarnOrders()
    })
    return { isAnswered: true }
  }

  /** What this device has signed for the same step of a send, unless that has failed for good. */
  @backgroundMethod()
  async findPayment(step: AccountOnNetwork & { uuid: string }): ReturnType<typeof findPayment> {
    const { backgroundApi } = this
    const account = await getApiAccount({ ...step, backgroundApi })
    await this.journal.recheckRefused({ key: buildAccountLocalAssetsKey(account), uuid: step.uuid })
    return findPayment({ ...step, backgroundApi })
  }

  /** Sends a refused payment's own bytes again, if they may still get in: a new signature could then pay twice. */
  async payRefusedAgain(
    step: AccountOnNetwork & { uuid?: string; decodedTx: DecodedTx },
  ): Promise<{ signedTx: SignedTx; decodedTx: DecodedTx; isAnswered: boolean } | undefined> {
    const entry = await findRefused({ ...step, backgroundApi: this.backgroundApi })
    if (!entry) return undefined
    const { tx, payment } = entry
    const { isAnswered } = await this.send(entry)
    return { signedTx: payment.signedTx, decodedTx: tx.decodedTx, isAnswered }
  }

  /** Finds a payment of the same that is being signed, waits, or has just gone in. */
  findSameTransfer = this.forScreens(findSameTransfer)
  findWaitingApproval = this.forScreens(findWaitingApproval)

  /** The user has read what `findSameTransfer` found, and pays once more all the same. */
  @backgroundMethod()
  async acceptSameTransfer({ historyId, ...query }: AccountOnNetwork & { historyId: string }): Promise<void> {
    const account = await getApiAccount({ ...query, backgroundApi: this.backgroundApi })
    await this.journal.accept({ key: buildAccountLocalAssetsKey(account), id: historyId })
  }

  /** Whether a payment that had been refused has turned up since then, and nobody was asked about it. */
  hasTurnedUp(payment: { id: string; since: number }): boolean {
    return this.journal.hasTurnedUp(payment)
  }

  /** What has become of a step of a send, by its `uuid`. */
  getPaymentState = this.forScreens(getPaymentState)

  findCurrentEntry = this.forScreens(findCurrentEntry)

  /** The same by the id of a transaction. */
  getTxOutcome = this.forScreens(getTxOutcome)

  /** What waiting payments have spent though the balance still has it, by token and in token units. */
  fetchWaitingSpends = this.forScreens(fetchWaitingSpends)

  /** Asks the chain what has become of these accounts' payments. */
  async look({
    accounts,
    toldTxs,
    isBeforePayment,
  }: {
    accounts: ApiAccount[]
    toldTxs: AccountHistoryTx[]
    isBeforePayment?: boolean
  }): Promise<void> {
    const byKey = new Map<string, AccountHistoryTx[]>()
    for (const tx of toldTxs) {
      const { networkId, owner: accountAddress, xpub } = tx.decodedTx
      const key = buildAccountLocalAssetsKey({ networkId, accountAddress, xpub })
      byKey.set(key, [...(byKey.get(key) ?? []), tx])
    }
    await this.journal.look({
      keys: accounts.map(buildAccountLocalAssetsKey),
      toldTxs: byKey,
      isBeforePayment,
    })
  }

  /** The same for blocks that the chain has taken back. */
  async findUndone({
    accounts,
    toldTxs,
  }: {
    accounts: ApiAccount[]
    toldTxs: AccountHistoryTx[]
  }): Promise<void> {
    await Promise.all(
      accounts.map((account) =>
        this.journal.findUndone({ key: buildAccountLocalAssetsKey(account), toldTxs }),
      ),
    )
    this.follow()
  }

  /** The network hasn't had the payment for long, and the user still wants it. */
  @backgroundMethod()
  async sendAgain({ historyId, ...query }: AccountOnNetwork & { historyId: string }): Promise<void> {
    const account = await getApiAccount({ ...query, backgroundApi: this.backgroundApi })
    await this.journal.wake({ key: buildAccountLocalAssetsKey(account), id: historyId })
    this.follow()
  }

  private lookAtAll(options?: { isRoutine: boolean }): Promise<void> {
    return runAndLogFailure('Waiting payments could not be checked', () => this.journal.look(options))
  }

  private async send(entry: Entry): Promise<{ isAnswered: boolean }> {
    const { tx } = entry
    try {
      const paid = await this.journal.pay(entry)
      await this.moveSwap(tx)
      void this.backgroundApi.serviceStaking.updateEarnOrders()
      return paid
    } catch (error) {
      await runAndLogFailure('A swap that was not sent is still shown', () =>
        this.backgroundApi.serviceSwap.dropSentSwap(tx),
      )
      await runAndLogFailure('An earn order that was not sent is still kept', () =>
        this.backgroundApi.serviceStaking.dropEarnOrder(tx),
      )
      throw error
    } finally {
      this.follow()
    }
  }

  private async moveSwap(tx: AccountHistoryTx): Promise<void> {
    const { backgroundApi } = this
    await runAndLogFailure('A swap could not follow its payment', () => moveSwap({ backgroundApi, tx }))
  }
}
