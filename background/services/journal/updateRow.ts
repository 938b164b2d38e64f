import { addLocalKnowledge } from '@background/dbs/simple/addLocalKnowledge'
import { addConfirmed, checkIsInDoubt } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import type { TxObstacle } from '@chains/base/types'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ESendingState } from '@shared/enums/sendingState'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { KeptPayment } from '@shared/types/keptPayment'
import { compareTransfers } from './compareTransfers'
import { createFamilies, omitReplacedTxs } from './paymentFamily'
import {
  checkIsAsleep,
  checkIsLately,
  dropOldPayments,
  endTx,
  holdBack,
  reviveRefused,
  withoutSending,
} from './rowChanges'

/** What one look at the network has shown of a payment that waits. */
export type PaymentNews = {
  /** Whether the network has it. Undefined when nobody could tell. */
  isKnown?: boolean
  /** It has taken the bytes once more, which it may drop again. */
  isTaken?: boolean
  /** It has looked impossible for so long that it is. */
  obstacle?: TxObstacle
  refusal?: string
  /** The entry, if it has changed. */
  entry?: AccountHistoryTx
  /** What only one transaction can use up, for an entry whose signature isn't kept. */
  claims?: string[]
}

export type SettledTx = { tx: AccountHistoryTx; claims: string[] }

/** A network that takes a payment may need so long until all its nodes know it. */
const spreadMs = getTimeDurationMs({ minute: 5 })
/** So old may the note get that the network has a payment. */
const notedMs = getTimeDurationMs({ hour: 1 })

/**
 * Moves the payments of an account on, by what has become known of them. What settled has the last word; then an
 * obstacle ends a payment; and all others go on waiting.
 */
export function updateRow({
  row: storedRow,
  settled,
  news,
  now,
}: {
  row: LocalHistoryRow
  settled: SettledTx[]
  /** By the id of the entry. What nobody asked about stays as it is. */
  news: ReadonlyMap<string, PaymentNews>
  now: number
}): {
  row: LocalHistoryRow
  hasEnded: boolean
  /** Payments that had been refused, and are on their way after all. */
  foundTxs: AccountHistoryTx[]
  /** The same, and have gone through. */
  lateTxs: AccountHistoryTx[]
} {
  const winnerByClaim = new Map(
    settled.flatMap(({ tx, claims }) => claims.map((claim) => [claim, tx] as const)),
  )
  const foundTxs = findKnown({ row: storedRow, news }).filter(
    ({ id }) => !storedRow.payments[id]?.claims.exclusive.some((claim) => winnerByClaim.has(claim)),
  )
  const row = foundTxs.reduce(
    (changed, { id }) => reviveRefused({ row: changed, id, now, isLate: true }),
    storedRow,
  )
  const { pendingTxs } = row
  const { rootOf, find } = createFamilies(row)
  const settledIds = new Set(settled.flatMap(({ tx }) => [tx.id, tx.originalId]))
  const settledRoots = new Set(settled.map(({ tx }) => rootOf(tx)))
  const obstacleByRoot = new Map<string, TxObstacle>()
  for (const tx of pendingTxs) {
    const obstacle = news.get(tx.id)?.obstacle
    if (obstacle) obstacleByRoot.set(rootOf(tx), obstacle)
  }
  const newestIds = new Set(omitReplacedTxs(pendingTxs).map(({ id }) => id))
  const payments = { ...row.payments }
  const waitingTxs: AccountHistoryTx[] = []
  const endedTxs: AccountHistoryTx[] = []

  for (const stored of pendingTxs) {
    const { id } = stored
    const { claims = [], entry: tx = stored, ...answer } = news.get(id) ?? {}
    const payment = payments[id] && learn({ payment: payments[id], answer, now })
    const rival = (payment?.claims.exclusive ?? claims).map((claim) => winnerByClaim.get(claim)).find(Boolean)
    const obstacle: TxObstacle | undefined = rival
      ? { by: { txid: rival.decodedTx.txid, isSamePayment: compareTransfers(tx, rival) } }
      : obstacleByRoot.get(rootOf(tx))
    const isSettled = settledIds.has(id)
    const isOver = isSettled || settledRoots.has(rootOf(tx)) || obstacle !== undefined
    // Of a family that lost, the newest speaks for all. The others may have won after all.
    const isShown = isSettled || (newestIds.has(id) && !settledRoots.has(rootOf(tx)))

    if (payment) {
      payments[id] = isOver ? { ...payment, settledAt: now, overtaken: isShown ? undefined : tx } : payment
    }
    if (!isOver) {
      const waiting = news.has(id) ? describeWaiting({ tx, payment, answer, now }) : tx
      const isHeldBack = waiting.sending && payment?.isLate !== undefined && newestIds.has(id)
      if (isHeldBack) {
        payments[id] = { ...payment, refused: withoutSending(tx) }
        endedTxs.push(holdBack(tx))
      } else {
        waitingTxs.push(waiting)
      }
    } else if (isShown && !isSettled) {
      const { by, hasRunOut } = obstacle ?? {}
      endedTxs.push(endTx(tx, hasRunOut ? { hasRunOut } : { replacedBy: { ...by } }))
    }
  }

  const lateTxs: AccountHistoryTx[] = []
  for (const { tx } of settled) {
    const { id, originalId = id } = tx
    const signed = payments[originalId]
    if (signed && id !== originalId) {
      // Some chains settle a payment under another id. It must still be found by its step.
      payments[id] = signed
      delete payments[originalId]
    }
    const payment = payments[id]
    if (!payment?.refused) continue
    const { refused } = payment
    // What was to speed up or cancel another one is no payment by itself.
    const isLate =
      refused.replacedId === undefined ? tx.decodedTx.status === EDecodedTxStatus.Confirmed : undefined
    payments[id] = { ...payment, settledAt: now, refused: undefined, isLate }
    if (isLate) lateTxs.push(refused)
  }
  for (const [id, payment] of Object.entries(payments)) {
    const isPlaceTaken = payment.claims.exclusive.some((claim) => winnerByClaim.has(claim))
    const isOver = isPlaceTaken || news.get(id)?.obstacle !== undefined
    if (isOver && checkIsInDoubt(payment)) payments[id] = { ...payment, settledAt: now }
  }
  const completed = settled.map(({ tx }) => {
    const known = find(tx)
    return withoutSending(known ? addLocalKnowledge({ tx, known }) : tx)
  })
  // One that seemed to have lost has won, or another one of its family. What is held back may have lost its place.
  const stillTrue = row.confirmedTxs
    .filter((tx) => tx.decodedTx.status !== EDecodedTxStatus.Dropped || !settledRoots.has(rootOf(tx)))
    .map((tx) => (tx.sending && payments[tx.id]?.settledAt ? endTx(tx, { replacedBy: {} }) : tx))
  // The newest blocks may be taken back, and what stood there stand in others at once, with another outcome.
  const statusById = new Map(row.confirmedTxs.map(({ id, decodedTx: { status } }) => [id, status]))
  const isRevised =
    stillTrue.length < row.confirmedTxs.length ||
    completed.some(({ id, decodedTx: { status } }) => (statusById.get(id) ?? status) !== status)
  return {
    row: dropOldPayments({
      row: {
        pendingTxs: waitingTxs,
        confirmedTxs: addConfirmed({ known: stillTrue, added: [...endedTxs, ...completed] }),
        payments,
      },
      now,
    }),
    hasEnded: isRevised || lateTxs.length > 0 || waitingTxs.length < pendingTxs.length,
    foundTxs,
    lateTxs,
  }
}

/** Refused payments that the network has. What was to speed up or cancel another one is no payment by itself. */
const findKnown = ({
  row,
  news,
}: {
  row: LocalHistoryRow
  news: ReadonlyMap<string, PaymentNews>
}): AccountHistoryTx[] =>
  Object.entries(row.payments).flatMap(([id, { refused }]) =>
    refused && refused.replacedId === undefined && news.get(id)?.isKnown ? [refused] : [],
  )

const learn = ({
  payment,
  answer: { isKnown, isTaken, refusal = payment.refusal },
  now,
}: {
  payment: KeptPayment
  answer: Pick<PaymentNews, 'isKnown' | 'isTaken' | 'refusal'>
  now: number
}): KeptPayment => {
  const { takenAt, missedAt } = payment
  if (isKnown) {
    // Each change has the account's whole history written.
    const isNoted = checkIsLately({ times: [takenAt], now, mostMs: notedMs })
    return { ...payment, takenAt: isNoted ? takenAt : now, missedAt: undefined, refusal: undefined }
  }
  const isMissed = takenAt !== undefined && (isKnown === false || isTaken)
  const learnt = { ...payment, missedAt: isMissed ? (missedAt ?? now) : missedAt }
  return isTaken ? { ...learnt, takenAt: takenAt ?? now, refusal: undefined } : { ...learnt, refusal }
}

function describeWaiting({
  tx,
  payment,
  answer: { isKnown, isTaken },
  now,
}: {
  tx: AccountHistoryTx
  payment?: KeptPayment
  answer: Pick<PaymentNews, 'isKnown' | 'isTaken'>
  now: number
}): AccountHistoryTx {
  if (!payment || isKnown) return withoutSending(tx)
  const { takenAt, missedAt = takenAt, wokenAt, refusal } = payment
  // A network that takes a payment again and again, and never has it, holds the account up like one that refuses it.
  // Before that, a node that doesn't know the payment or gives no reason may only be behind.
  const isHeard = isTaken || (takenAt !== undefined && refusal === undefined)
  if (isHeard && checkIsLately({ times: [missedAt, wokenAt], now, mostMs: spreadMs }))
    return withoutSending(tx)
  // A network that can't be asked has said nothing new.
  if (isKnown === undefined && !isTaken && takenAt !== undefined) return tx
  const sending = takenAt === undefined ? ESendingState.Unanswered : ESendingState.Lost
  return { ...tx, sending: checkIsAsleep({ payment, now }) ? ESendingState.Asleep : sending, refusal }
}
