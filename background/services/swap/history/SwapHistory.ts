import type { BackgroundApi } from '@background/api/BackgroundApi'
import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { inAppNotificationAtom } from '@background/states/atoms'
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import { swapHistoryStateFetchInterval, swapHistoryStateFetchRiceIntervalCount } from '@shared/constants/swap'
import { ESwapApproveTransactionStatus, ESwapTxHistoryStatus } from '@shared/enums/swap'
import { getSwapHistoryKey } from '@shared/helpers/getSwapHistoryKey'
import { Semaphore } from '@shared/helpers/Semaphore'
import { wait } from '@shared/helpers/timingHelpers'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import { createOutcomeReader } from '../../journal/getTxOutcome'
import { reorgMs } from '../../journal/rowChanges'
import { unhideToken } from '../../token/unhideToken'
import { checkIsRevised, checkSwap, getPayer, isOpenSwap, readPayout } from './checkSwap'
import { describeEndedSwap } from './describeEndedSwap'
import { showReceived } from './showReceived'

const { CANCELED, CANCELING, PARTIALLY_FILLED, PENDING, SUCCESS } = ESwapTxHistoryStatus

type TxInfo = Parameters<typeof getSwapHistoryKey>[0]

const keyOf = ({ txInfo }: SwapHistoryItem) => getSwapHistoryKey(txInfo)

const readPending = async () => (await inAppNotificationAtom.get()).swapHistoryPendingList

const changePending = (change: (items: SwapHistoryItem[]) => SwapHistoryItem[]) =>
  inAppNotificationAtom.set((state) => ({
    ...state,
    swapHistoryPendingList: change(state.swapHistoryPendingList),
  }))

/** The swaps that were sent, stored and on the screens, each followed until it has ended. */
export class SwapHistory {
  /** Who follows a swap, by its key. One that stands here no more writes and asks nothing further. */
  private readonly followers = new Map<string, symbol>()
  private readonly toldPayouts = new Set<string>()
  /** What is stored and what the screens show change together. */
  private readonly changes = new Semaphore()

  constructor(private readonly backgroundApi: BackgroundApi) {}

  private get store() {
    return this.backgroundApi.simpleDb.swapHistory
  }

  /** After a start: the open ones come from the store. */
  async sync(): Promise<void> {
    await this.changes.runExclusive(async () => {
      const items = await this.store.getSwapHistoryList()
      await changePending(() => items.filter(isOpenSwap))
    })
  }

  async add(item: SwapHistoryItem): Promise<void> {
    const { accountInfo, baseInfo } = item
    const { contractAddress: address } = baseInfo.toToken
    // The payment goes out once this is written down, and waits for nothing else.
    void unhideToken({ ...accountInfo.receiver, backgroundApi: this.backgroundApi, address })
    await this.changes.runExclusive(async () => {
      await this.store.addSwapHistoryItem(item)
      const key = keyOf(item)
      if ((await readPending()).some((known) => keyOf(known) === key)) return
      await changePending((items) => [...items, item])
      await this.showPayout(item)
    })
    await this.followAll()
  }

  /** The payment of a swap, or of the approval before it, was sped up or is being cancelled. */
  async replaceTx({
    oldTxId,
    newTxId,
    status,
  }: {
    oldTxId: string
    newTxId: string
    status: ESwapTxHistoryStatus
  }): Promise<void> {
    await this.changes.runExclusive(async () => {
      const item = (await readPending()).find((known) => known.txInfo.txId === oldTxId && isOpenSwap(known))
      if (!item) {
        await replaceApproval({ oldTxId, newTxId })
        return
      }
      const { txInfo, date } = item
      const replaced = {
        ...item,
        status,
        txInfo: { ...txInfo, txId: newTxId },
        date: { ...date, updated: Date.now() },
      }
      this.stopFollowing(keyOf(item))
      await this.store.updateSwapHistoryItem(replaced, oldTxId)
      await changePending((items) => items.map((known) => (known === item ? replaced : known)))
    })
    await this.followAll()
  }

  /** Opens swaps again whose outcome isn't true any more: users act on what they are told. */
  async reopen(accountKey: string): Promise<void> {
    const { backgroundApi, store } = this
    await this.changes.runExclusive(async () => {
      const row = await backgroundApi.simpleDb.localHistory.getRow(accountKey)
      if (!row) return
      const readOutcome = createOutcomeReader(row)
      for (const item of await store.getSwapHistoryList()) {
        const { txId } = item.txInfo
        if (isOpenSwap(item) || !txId || !checkIsRevised({ item, outcome: readOutcome(txId) })) continue
        // The recipient's account has the same transaction, but only the payer's tells the outcome. That account may be
        // gone.
        const payer = await getPayer({ backgroundApi, item }).catch(() => undefined)
        if (!payer || buildAccountLocalAssetsKey(payer) !== accountKey) continue
        const reopened = { ...item, status: item.status === CANCELED ? CANCELING : PENDING }
        await store.updateSwapHistoryItem(reopened)
        const key = keyOf(item)
        await changePending((items) => [...items.filter((known) => keyOf(known) !== key), reopened])
        await this.showPayout(reopened)
      }
    })
    await this.followAll()
  }

  /** Asks whether the newest ones still stand as they ended: a wrong one then comes to `reopen`. */
  async recheckEnded(): Promise<void> {
    const { serviceHistory } = this.backgroundApi
    const accounts = new Map<string, { accountId: string; networkId: string }>()
    for (const item of await this.store.getSwapHistoryList()) {
      const { accountId, networkId } = item.accountInfo.sender
      const isYoung = Math.abs(Date.now() - item.date.updated) < reorgMs
      if (accountId && isYoung && !isOpenSwap(item)) {
        accounts.set(`${accountId} ${networkId}`, { accountId, networkId })
      }
    }
    await Promise.all(
      [...accounts.values()].map((account) =>
        runAndLogFailure('Ended swaps could not be checked', () =>
          serviceHistory.fetchAccountHistory(account),
        ),
      ),
    )
  }

  /** Tells the user when it has ended. */
  async update(item: SwapHistoryItem): Promise<void> {
    await this.changes.runExclusive(() => this.write(item, keyOf(item)))
  }

  async followAll(): Promise<void> {
    for (const item of (await readPending()).filter(isOpenSwap)) this.follow(item)
  }

  follow(item: SwapHistoryItem): void {
    const key = keyOf(item)
    if (this.followers.has(key)) return
    const follower = Symbol(key)
    this.followers.set(key, follower)
    const isCurrent = () => this.followers.get(key) === follower
    void runAndLogFailure('A swap is no longer followed', () => this.poll(key, isCurrent)).finally(() => {
      if (isCurrent()) this.followers.delete(key)
    })
  }

  stopFollowing(key?: string): void {
    if (key === undefined) this.followers.clear()
    else this.followers.delete(key)
  }

  async clean(statuses?: ESwapTxHistoryStatus[]): Promise<void> {
    const isMeant = ({ status }: SwapHistoryItem) => !statuses || statuses.includes(status)
    await this.changes.runExclusive(async () => {
      await this.store.deleteSwapHistoryItem(statuses)
      for (const item of (await readPending()).filter(isMeant)) {
        this.stopFollowing(keyOf(item))
        // Nobody looks for it any more.
        if (readPayout(item) === 'waiting') await this.showPayout(item, 'unknown')
      }
      await changePending((items) => items.filter((item) => !isMeant(item)))
    })
  }

  async cleanOne(txInfo: TxInfo): Promise<void> {
    const key = getSwapHistoryKey(txInfo)
    await this.changes.runExclusive(async () => {
      await this.store.deleteOneSwapHistory(txInfo)
      this.stopFollowing(key)
      await changePending((items) => items.filter((item) => keyOf(item) !== key))
    })
  }

  async dropTx(txId: string): Promise<void> {
    const item = (await this.store.getSwapHistoryList()).find(({ txInfo }) => txInfo.txId === txId)
    if (item) await this.cleanOne(item.txInfo)
  }

  async forget(accountIds: string[]): Promise<void> {
    const items = await this.store.getSwapHistoryList()
    for (const { accountInfo, txInfo } of items) {
      if (accountIds.includes(accountInfo.sender.accountId ?? '')) await this.cleanOne(txInfo)
    }
  }

  private async poll(key: string, isCurrent: () => boolean): Promise<void> {
    const { backgroundApi } = this
    for (let count = 0; isCurrent(); count += 1) {
      const item = (await readPending()).find((known) => keyOf(known) === key)
      if (!item || !isOpenSwap(item)) return
      // Who can't be asked now is asked again.
      const checked = await checkSwap({ backgroundApi, item }).catch(() => item)
      const hasEnded = await this.changes.runExclusive(async () => {
        if (!isCurrent() || checked === item) return false
        await this.write(checked, key)
        return !isOpenSwap(checked)
      })
      if (hasEnded) return
      const steps = Math.floor(count / swapHistoryStateFetchRiceIntervalCount) + 1
      await wait(swapHistoryStateFetchInterval * steps)
    }
  }

  /** `key` is the one by which it is known so far. */
  private async write(changed: SwapHistoryItem, key: string): Promise<void> {
    const known = (await readPending()).find((item) => keyOf(item) === key)
    if (!known) return
    // What went through is the cancellation, unless the swap's own transaction came first.
    const isCancelled =
      known.status === CANCELING && changed.status === SUCCESS && known.txInfo.txId === changed.txInfo.txId
    const item = {
      ...changed,
      status: isCancelled ? CANCELED : changed.status,
      date: { ...changed.date, updated: Date.now() },
    }
    await this.showPayout(item)
    this.tellPayout(item)
    await this.store.updateSwapHistoryItem(item, known.txInfo.txId)
    await changePending((items) => items.map((other) => (keyOf(other) === key ? item : other)))
    if (isOpenSwap(item)) return
    this.stopFollowing(key)
    this.backgroundApi.serviceApp.showToast({ ...describeEndedSwap(item), toastId: key })
  }

  /** In the wallet's own history, which has only the payment. */
  private async showPayout(item: SwapHistoryItem, payout = readPayout(item)): Promise<void> {
    const { backgroundApi } = this
    const { txId, receiverTransactionId: payoutTxId } = item.txInfo
    const hasBrought = item.status === SUCCESS || item.status === PARTIALLY_FILLED
    if (!txId || (!hasBrought && !payout)) return
    const findPayer = () => getPayer({ backgroundApi, item })
    await showReceived({ backgroundApi, findPayer, txId, amount: item.baseInfo.toAmount, payout, payoutTxId })
  }

  /** The user hears of the swap, and needn't hear of its payout as of a payment that arrived. */
  private tellPayout({ txInfo: { receiverTransactionId: tx }, baseInfo }: SwapHistoryItem): void {
    if (!tx || this.toldPayouts.has(tx)) return
    this.toldPayouts.add(tx)
    const { networkId } = baseInfo.toToken
    void runAndLogFailure('The notification of a payout could not be held back', () =>
      this.backgroundApi.serviceNotification.blockNotificationForTxId({ networkId, tx }),
    )
  }
}

async function replaceApproval({ oldTxId, newTxId }: { oldTxId: string; newTxId: string }): Promise<void> {
  await inAppNotificationAtom.set((state) => {
    const approval = state.swapApprovingTransaction
    const isMeant = approval?.status === ESwapApproveTransactionStatus.PENDING && approval.txId === oldTxId
    return isMeant ? { ...state, swapApprovingTransaction: { ...approval, txId: newTxId } } : state
  })
}
