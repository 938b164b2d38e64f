import { runAndLogFailure } from '@background/api/runAndLogFailure'
import { checkIsInDoubt, emptyRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { KeptPayment } from '@shared/types/keptPayment'
import { createDoubts } from './createDoubts'
import { CoinsTaken } from './CoinsTaken'
import { PaymentEnded } from './PaymentEnded'
import { PaymentRefused } from './PaymentRefused'
import { PlaceTaken } from './PlaceTaken'
import type { PaymentChain } from './PaymentChain'
import { createFamilies, omitReplacedTxs } from './paymentFamily'
import { attempt, sendFirst } from './sendFirst'
import type { SendOutcome } from './sendFirst'
import {
  acceptLate,
  checkIsAsleep,
  checkIsMissing,
  checkIsTaken,
  checkIsYoung,
  enterPayment,
  failPayment,
  reopenTxs,
  reviveRefused,
  wakePayment,
} from './rowChanges'
import { updateRow } from './updateRow'
import type { PaymentNews, SettledTx } from './updateRow'

type Rows = Map<string, LocalHistoryRow>

/** Rows by account key. Changes of a row run one after another. */
type JournalStore = {
  getRows: (keys: readonly string[]) => Promise<Rows>
  /** The rows in which a payment waits. */
  getFollowedRows: () => Promise<Rows>
  changeRow: (
    key: string,
    change: (row: LocalHistoryRow | undefined) => LocalHistoryRow | undefined,
  ) => Promise<void>
}

/** A payment and the account that it leaves. */
export type Entry = {
  key: string
  tx: AccountHistoryTx
  payment: KeptPayment
  /** Nobody chose the payment's nonce, so it must not take that of another one. */
  hasNextNonce?: boolean
}

type Steps = {
  store: JournalStore
  chainOf: (tx: AccountHistoryTx) => Promise<PaymentChain>
  now: () => number
  wait: (ms: number) => Promise<unknown>
  /** A payment stands in the history from now on, before it goes out. Must not fail. */
  onEnter: (tx: AccountHistoryTx) => Promise<void>
  /** A payment of the account has ended, one way or the other. */
  onEnd: (key: string) => void
  /** The user was told that it had failed, and it has gone through or still will. */
  onLateArrival: (payment: { isWaiting: boolean }) => void
}

/** The user waits for a page to close, and not for a slow node. */
const patienceMs = 5000
/** By then, all machines of a network have a new block. */
const spreadMs = 5000
/** Beside the silent node of another network, a payment in a block is then still seen within two minutes. */
const longestRestMs = getTimeDurationMs({ minute: 1 })

/**
 * What became of the payments that this device signed, and the only judge of it. Each is written down before it goes
 * out, and its bytes go out until the network has them. It has failed only by proof: nothing left the device, the
 * network refused the very first try, or it can never get into a block any more.
 */
export function createJournal({ store, chainOf, now, wait, onEnter, onEnd, onLateArrival }: Steps) {
  /** Payments whose first try isn't over. Nobody else touches them meanwhile. */
  const startingIds = new Set<string>()
  /** Payments whose swap, deposit or order has been kept, too, since the app's start. */
  const enteredIds = new Set<string>()
  const obstacles = createDoubts(now)
  const undone = createDoubts(now)
  /** When refused payments were found to be on their way or through, by their first id. */
  const turnedUpAt = new Map<string, number>()
  /** When each refused payment was last asked about, by id. */
  const askedAt = new Map<string, number>()
  /** When each account was last looked at, by account key. */
  const lookedAt = new Map<string, number>()

  async function keepOutcome({
    key,
    id,
    outcome,
    isPageGone,
  }: {
    key: string
    id: string
    outcome: SendOutcome
    isPageGone: boolean
  }): Promise<void> {
    await store.changeRow(key, (row) => {
      // The account was removed meanwhile: nothing of it comes back.
      if (!row) return undefined
      if (outcome.kind === 'failed') {
        const { refusal, replacedBy, isInDoubt } = outcome
        return failPayment({ row, id, refusal, replacedBy, isInDoubt, isPageGone, now: now() })
      }
      const news = outcome.kind === 'taken' ? { isKnown: true } : { refusal: outcome.refusal }
      return updateRow({ row, settled: [], news: new Map([[id, news]]), now: now() }).row
    })
    if (isPageGone) onEnd(key)
  }

  async function enter({ key, tx, payment, hasNextNonce }: Entry): Promise<void> {
    let refusal: Error | undefined
    await store.changeRow(key, (row = emptyRow) => {
      // The payment that this one was to replace has ended: both would be paid.
      const isTooLate = tx.replacedId !== undefined && row.pendingTxs.every(({ id }) => id !== tx.replacedId)
      if (isTooLate) refusal = new PaymentEnded()
      else if ((hasNextNonce || payment.claims.isLocking) && checkIsTaken({ row, tx, payment })) {
        refusal = hasNextNonce ? new PlaceTaken() : new CoinsTaken()
      }
      return refusal ? undefined : enterPayment({ row, tx, payment })
    })
    if (refusal) throw refusal
    enteredIds.add(tx.id)
    await onEnter(tx)
  }

  /**
   * Writes a payment down and sends it. Rejects only if it has failed for good. Without an answer within seconds the
   * journal goes on by itself.
   */
  async function pay(entry: Entry): Promise<{ isAnswered: boolean }> {
    const { key, tx, payment } = entry
    const { id } = tx
    const chain = await chainOf(tx)
    startingIds.add(id)
    try {
      await enter(entry)
    } catch (error) {
      startingIds.delete(id)
      throw error
    }
    // Whichever comes first decides what the page says, and the history has to agree with that.
    let first: 'answer' | 'patience' | undefined
    const firstTry = sendFirst({ chain, payment, tx, wait })
      .then(async (outcome) => {
        first ??= 'answer'
        await keepOutcome({ key, id, outcome, isPageGone: first === 'patience' })
        return outcome
      })
      // What can't be written down must not look failed: the entry is there, and goes on.
      .catch((): SendOutcome => ({ kind: 'unknown' }))
      .finally(() => startingIds.delete(id))
    const patience = new Promise<undefined>((resolve) => {
      void wait(patienceMs).then(async () => {
        if (first !== undefined) return
        first = 'patience'
        const outcome = { kind: 'unknown' } as const
        await keepOutcome({ key, id, outcome, isPageGone: false }).catch(() => undefined)
        resolve(undefined)
      })
    })
    const outcome = await Promise.race([firstTry, patience])
    if (outcome?.kind === 'failed') {
      const { error: cause, refusal: message, replacedBy } = outcome
      // What it was to speed up or cancel has most likely just gone in itself.
      if (replacedBy && tx.replacedId !== undefined) throw new PaymentEnded()
      throw message ? new PaymentRefused({ message, cause }) : cause
    }
    return { isAnswered: outcome?.kind === 'taken' }
  }

  /** Asks what has become of all that waits, and sends again what the network doesn't have. */
  async function look({
    keys,
    toldTxs = new Map(),
    isBeforePayment = false,
    isRoutine = false,
  }: {
    /** Missing: all accounts in which a payment waits. */
    keys?: readonly string[]
    /** What the chain has just told of settled transactions, by account key. */
    toldTxs?: ReadonlyMap<string, AccountHistoryTx[]>
    /**
     * The user is about to pay. Then all refused payments are asked about: one that got in after all would pass for the
     * new one.
     */
    isBeforePayment?: boolean
    /** Nobody waits for it: what the network has is left alone for a while. */
    isRoutine?: boolean
  } = {}): Promise<void> {
    const found = keys
      ? await store.getRows([...new Set([...keys, ...toldTxs.keys()])])
      : await store.getFollowedRows()
    const rows = isRoutine ? new Map([...found].filter(checkIsRowDue)) : found
    const allKeys = new Set([...rows.keys(), ...toldTxs.keys()])
    await Promise.all(
      [...allKeys].map((key) =>
        // The silent node of one network must not hide what others know.
        runAndLogFailure('Payments could not be checked', () =>
          lookAtAccount({
            key,
            row: rows.get(key) ?? emptyRow,
            toldTxs: toldTxs.get(key) ?? [],
            isBeforePayment,
          }),
        ),
      ),
    )
  }

  /** A payment that the network has may wait for days, and need not be asked about every few seconds. */
  function checkIsRowDue([key, row]: [string, LocalHistoryRow]): boolean {
    if (checkIsMissing({ row, now: now() })) return true
    const signedAt = Object.values(row.payments)
      .filter(({ settledAt }) => settledAt === undefined)
      .map((payment) => payment.signedAt)
    const createdAt = row.pendingTxs.map(({ decodedTx }) => decodedTx.createdAt ?? 0)
    // A payment from a time that lies ahead counts as new.
    const restMs = Math.min((now() - Math.max(...signedAt, ...createdAt)) / 20, longestRestMs)
    return Math.abs(now() - (lookedAt.get(key) ?? 0)) >= restMs
  }

  /** Refused payments are asked about ever more rarely: if nothing takes their place, that would never end. */
  function checkIsDue({ refused, signedAt }: KeptPayment): boolean {
    if (!refused) return false
    // A payment from a time that lies ahead counts as new.
    const isDue = Math.abs(now() - (askedAt.get(refused.id) ?? 0)) >= (now() - signedAt) / 20
    if (isDue) askedAt.set(refused.id, now())
    return isDue
  }

  async function lookAtAccount({
    key,
    row,
    toldTxs: listedTxs,
    isBeforePayment,
  }: {
    key: string
    row: LocalHistoryRow
    toldTxs: AccountHistoryTx[]
    isBeforePayment: boolean
  }): Promise<void> {
    lookedAt.set(key, now())
    const waitingIds = new Set(row.pendingTxs.map(({ id }) => id))
    const told = await Promise.all(
      listedTxs.map(async (tx) => (waitingIds.has(tx.id) && (await chainOf(tx)).hasVagueLists ? [] : [tx])),
    )
    const toldTxs = told.flat()
    const toldIds = new Set(toldTxs.map(({ id }) => id))
    const isOpen = ({ id }: AccountHistoryTx) => !startingIds.has(id) && !toldIds.has(id)
    const duePayments = Object.values(row.payments).filter(
      (payment) => checkIsDue(payment) || isBeforePayment,
    )
    const readRefused = (payments: KeptPayment[]) => payments.flatMap(({ refused }) => refused ?? [])
    // A payment that another one seemed to have overtaken may have won after all, and one that failed may have gone
    // well in a later block.
    const endedTxs = [
      ...row.confirmedTxs.filter(
        (tx) =>
          tx.replacedBy !== undefined || tx.hasRunOut || tx.decodedTx.status === EDecodedTxStatus.Failed,
      ),
      ...createFamilies(row).overtakenTxs,
      ...readRefused(duePayments),
    ].filter((tx) => checkIsYoung({ row, tx, now: now() }))
    const settledTxs = await Promise.all(
      [...row.pendingTxs, ...endedTxs].filter(isOpen).map(async (tx) => (await chainOf(tx)).readSettled(tx)),
    )
    const settled = await Promise.all(
      [...settledTxs.filter((tx) => tx !== undefined), ...toldTxs].map(async (tx): Promise<SettledTx> => ({
        tx,
        claims: await (await chainOf(tx)).listClaims(tx),
      })),
    )
    const settledIds = new Set(settled.flatMap(({ tx }) => [tx.id, tx.originalId]))
    const isUnsettled = (tx: AccountHistoryTx) => isOpen(tx) && !settledIds.has(tx.id)
    const refusedTxs = readRefused(duePayments.filter(checkIsInDoubt)).filter(isUnsettled)
    if (settled.length + row.pendingTxs.length + refusedTxs.length === 0) return
    const [newsOfWaiting, newsOfRefused, undoneTxs] = await Promise.all([
      askAboutWaiting({ key, row, txs: row.pendingTxs.filter(isUnsettled) }),
      askAboutRefused(refusedTxs),
      findPushedOut({ row, settled }),
    ])
    const news = new Map([...newsOfRefused, ...newsOfWaiting])

    let hasEnded = false
    let foundTxs: AccountHistoryTx[] = []
    let lateTxs: AccountHistoryTx[] = []
    await store.changeRow(key, (current = emptyRow) => {
      const isRevised = undoneTxs.length > 0
      const reopened = isRevised ? reopenTxs({ row: current, undoneTxs, now: now() }) : current
      const update = updateRow({ row: reopened, settled, news, now: now() })
      hasEnded = isRevised || update.hasEnded
      ;({ foundTxs, lateTxs } = update)
      return update.row
    })
    // The swap was forgotten when its payment seemed to have failed.
    for (const tx of [...foundTxs, ...lateTxs]) {
      turnedUpAt.set(tx.id, now())
      await onEnter(tx)
    }
    if (foundTxs.length > 0) onLateArrival({ isWaiting: true })
    if (lateTxs.length > 0) onLateArrival({ isWaiting: false })
    if (hasEnded || foundTxs.length > 0) onEnd(key)
    if (hasEnded) {
      // The node may soon forget what tells all that a call has moved. What had ended before was asked about then.
      const complete = () => findUndone({ key, toldTxs: row.confirmedTxs })
      void wait(spreadMs).then(() => runAndLogFailure('Settled transactions could not be checked', complete))
    }
  }

  /**
   * The newest blocks may be taken back, and others have another transaction in the place of one that was there. Unless
   * the chain still has both: an account that was emptied may begin with the same numbers again.
   */
  async function findPushedOut({
    row,
    settled,
  }: {
    row: LocalHistoryRow
    settled: SettledTx[]
  }): Promise<AccountHistoryTx[]> {
    const { rootOf } = createFamilies(row)
    const txids = new Set(settled.map(({ tx }) => tx.decodedTx.txid))
    const roots = new Set(settled.map(({ tx }) => rootOf(tx)))
    const taken = new Set(settled.flatMap(({ claims }) => claims))
    const checked = await Promise.all(
      row.confirmedTxs
        .filter(
          (tx) =>
            tx.decodedTx.status !== EDecodedTxStatus.Dropped &&
            !txids.has(tx.decodedTx.txid) &&
            (roots.has(rootOf(tx)) ||
              row.payments[tx.id]?.claims.exclusive.some((claim) => taken.has(claim))),
        )
        .map(async (tx) => ((await (await chainOf(tx)).readAgain(tx)) === 'undone' ? [tx] : [])),
    )
    return checked.flat()
  }

  async function askAboutWaiting({
    key,
    row,
    txs,
  }: {
    key: string
    row: LocalHistoryRow
    txs: AccountHistoryTx[]
  }): Promise<Map<string, PaymentNews>> {
    const [first] = txs
    if (!first) return new Map()
    const chain = await chainOf(first)
    const newestIds = new Set(omitReplacedTxs(row.pendingTxs).map(({ id }) => id))
    const orderOf = ({ id }: AccountHistoryTx) => row.payments[id]?.claims.order ?? 0
    const [answers, accelerated] = await Promise.all([
      Promise.all(txs.map(async (tx) => ({ tx, isKnown: await chain.isKnown(tx.decodedTx.txid) }))),
      chain.findAccelerated(txs),
    ])
    const { rootOf } = createFamilies(row)
    const ownTxids = new Set(row.pendingTxs.map(({ decodedTx }) => decodedTx.txid))
    const news = new Map<string, PaymentNews>()
    // In the order in which they can get into blocks.
    for (const { tx, isKnown } of answers.toSorted((a, b) => orderOf(a.tx) - orderOf(b.tx))) {
      const payment = row.payments[tx.id]
      const claims = payment ? undefined : await chain.listClaims(tx)
      const entry = accelerated.find(({ id }) => id === tx.id)
      news.set(tx.id, { isKnown, claims, entry })
      // A family has one fate, which its newest member hears of: any of them may have won.
      const isLost = answers.every(
        ({ tx: other, isKnown: has }) => has === false || rootOf(other) !== rootOf(tx),
      )
      if (!isLost || !newestIds.has(tx.id)) continue

      const obstacle = await chain.findObstacle(tx)
      const winner = obstacle?.by?.txid
      const isOwnWinner = winner !== undefined && ownTxids.has(winner)
      const isImpossible = obstacles.check({
        id: tx.id,
        isDoubtful: obstacle !== undefined && !isOwnWinner,
        isProven: winner !== undefined || obstacle?.hasRunOut === true,
      })
      if (isImpossible) news.set(tx.id, { isKnown, claims, entry, obstacle })
      // What an outside wallet sent is only asked about.
      else if (payment?.signedTx.rawTx && !checkIsAsleep({ payment, now: now() }) && !isOwnWinner) {
        news.set(tx.id, { entry, ...(await sendAgain({ key, chain, payment, tx })) })
      }
    }
    return news
  }

  /** Asks whether the network has refused payments all the same, or they can't get into a block any more. */
  async function askAboutRefused(txs: AccountHistoryTx[]): Promise<[id: string, news: PaymentNews][]> {
    const answers = await Promise.all(
      txs.map(async (tx): Promise<[string, PaymentNews]> => {
        const chain = await chainOf(tx)
        const isKnown = await chain.isKnown(tx.decodedTx.txid)
        const obstacle = isKnown === false ? await chain.findObstacle(tx) : undefined
        const isImpossible = obstacles.check({
          id: tx.id,
          isDoubtful: obstacle !== undefined,
          isProven: obstacle?.by !== undefined || obstacle?.hasRunOut === true,
        })
        return [tx.id, isImpossible ? { obstacle } : { isKnown }]
      }),
    )
    return answers
  }

  async function sendAgain({
    key,
    chain,
    payment,
    tx,
  }: Entry & { chain: PaymentChain }): Promise<PaymentNews> {
    // Since the rows were read, its first try may have failed, or the user may have cleared it. A first try that is over
    // has been written down, so the order of these two questions counts.
    if (startingIds.has(tx.id)) return {}
    const row = (await store.getRows([key])).get(key)
    if (!row?.pendingTxs.some(({ id }) => id === tx.id)) return {}
    // The app may have been closed after the payment was written down, and before its swap, deposit or order was.
    if (payment.takenAt === undefined && !enteredIds.has(tx.id)) {
      enteredIds.add(tx.id)
      await onEnter(tx)
    }
    const result = await attempt({ chain, payment, tx })
    if (result.kind === 'taken') return { isTaken: true }
    // What has taken its place is found at the next look, and told in other words.
    return { isKnown: false, refusal: result.replacedBy ? undefined : result.refusal }
  }

  /** Lets what an account signed wait again when the chain has taken its block back, and completes the rest. */
  async function findUndone({
    key,
    toldTxs,
  }: {
    key: string
    /** As the chain has just told them: there is no doubt about these. */
    toldTxs: AccountHistoryTx[]
  }): Promise<void> {
    const row = (await store.getRows([key])).get(key) ?? emptyRow
    const toldIds = new Set(toldTxs.map(({ id }) => id))
    const youngTxs = row.confirmedTxs.filter(
      (tx) =>
        !toldIds.has(tx.id) &&
        tx.decodedTx.status !== EDecodedTxStatus.Dropped &&
        (undone.has(tx.id) || checkIsYoung({ row, tx, now: now() })),
    )
    const undoneTxs: AccountHistoryTx[] = []
    const completed = new Map<string, AccountHistoryTx>()
    // Nobody waits for it, and a public node soon gets too many questions at once.
    for (const tx of youngTxs) {
      const news = await (await chainOf(tx)).readAgain(tx)
      const isDoubtful = news === 'undone'
      if (undone.check({ id: tx.id, isDoubtful, isProven: false })) undoneTxs.push(tx)
      if (news && !isDoubtful) completed.set(tx.id, news)
    }
    if (undoneTxs.length + completed.size === 0) return
    await store.changeRow(key, (current) => {
      if (!current) return undefined
      const confirmedTxs = current.confirmedTxs.map((tx) => {
        const actions = completed.get(tx.id)?.decodedTx.actions ?? tx.decodedTx.actions
        return { ...tx, decodedTx: { ...tx.decodedTx, actions } }
      })
      return reopenTxs({ row: { ...current, confirmedTxs }, undoneTxs, now: now() })
    })
    onEnd(key)
  }

  /** Before a step is signed anew: what one machine of the network refused, another one may have taken. */
  async function recheckRefused({ key, uuid }: { key: string; uuid: string }): Promise<void> {
    const row = (await store.getRows([key])).get(key) ?? emptyRow
    for (const [id, { refused, signedTx, isLate }] of Object.entries(row.payments)) {
      if (signedTx.uuid !== uuid) continue
      if (refused && (await (await chainOf(refused)).isKnown(signedTx.txid))) {
        await store.changeRow(key, (current) => current && reviveRefused({ row: current, id, now: now() }))
        await onEnter(refused)
      } else if (!refused && isLate !== undefined) {
        // Confirmed once more, it is the user's payment like any other.
        await store.changeRow(key, (current) => current && wakePayment({ row: current, id, now: now() }))
      }
    }
  }

  /** Whoever has agreed to pay beside a late payment isn't asked about it again. */
  async function accept({ key, id }: { key: string; id: string }): Promise<void> {
    const { confirmedTxs } = (await store.getRows([key])).get(key) ?? emptyRow
    turnedUpAt.delete(confirmedTxs.find((tx) => tx.id === id)?.originalId ?? id)
    await store.changeRow(key, (row) => row && acceptLate({ row, id }))
  }

  /** Whether a refused payment has turned up so lately, and the user hasn't agreed to pay beside it. */
  const hasTurnedUp = ({ id, since }: { id: string; since: number }): boolean =>
    (turnedUpAt.get(id) ?? -Infinity) > since

  async function wake({ key, id }: { key: string; id: string }): Promise<void> {
    let refused: AccountHistoryTx | undefined
    let isTaken = false
    await store.changeRow(key, (row) => {
      refused = row?.payments[id]?.refused
      const woken = row && wakePayment({ row, id, now: now() })
      isTaken = row !== undefined && woken === undefined
      return woken
    })
    if (isTaken) throw new PlaceTaken()
    // Its swap was forgotten when it seemed to have failed.
    if (refused) await onEnter(refused)
    await look({ keys: [key] })
  }

  return { enter, pay, look, findUndone, recheckRefused, accept, hasTurnedUp, wake }
}
