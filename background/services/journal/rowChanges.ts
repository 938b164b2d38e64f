import { addConfirmed, checkIsInDoubt } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import { uniqueTxsById } from '@background/dbs/simple/uniqueTxsById'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ESendingState } from '@shared/enums/sendingState'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { KeptPayment } from '@shared/types/keptPayment'
import { createFamilies } from './paymentFamily'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus

/** Only the newest blocks are ever taken back. */
export const reorgMs = getTimeDurationMs({ minute: 20 })
const sleepMs = getTimeDurationMs({ day: 1 })
/** Ended payments are kept for longer than blocks can be taken back: a user who looks away learns of that later. */
const keptMs = getTimeDurationMs({ hour: 1 })

type EndedTx = { row: LocalHistoryRow; tx: AccountHistoryTx; now: number }

/** Whether one of these was so lately. What lies far ahead counts as none: the clock was wrong then. */
export const checkIsLately = ({
  times,
  now,
  mostMs,
}: {
  times: (number | undefined)[]
  now: number
  mostMs: number
}): boolean => times.some((time) => time !== undefined && Math.abs(now - time) < mostMs)

/** Whether the chain may have thought better of how a transaction ended. A clock that was set back makes none new. */
export const checkIsYoung = ({ row, tx, now }: EndedTx): boolean => {
  const payment = row.payments[tx.id]
  // Nodes forget old transactions: one that is kept only until its user knows of it would seem to wait again.
  const isOld = payment?.isLate && now - (payment.settledAt ?? now) >= keptMs
  return (payment !== undefined && !isOld) || Math.abs(now - (tx.decodedTx.updatedAt ?? 0)) < reorgMs
}

/** Whether a payment ended so lately that the chain may still think better of it. */
export const checkHasJustEnded = ({ row, tx, now }: EndedTx): boolean =>
  Math.abs(now - (row.payments[tx.id]?.settledAt ?? 0)) < reorgMs

/** These fields are set to nothing, not left out: where entries are joined, the old values would stay. */
export const withoutSending = (tx: AccountHistoryTx): AccountHistoryTx => ({
  ...tx,
  sending: undefined,
  refusal: undefined,
  replacedBy: undefined,
  hasRunOut: undefined,
})

export const endTx = (
  tx: AccountHistoryTx,
  reason: Pick<AccountHistoryTx, 'replacedBy' | 'refusal' | 'hasRunOut'>,
): AccountHistoryTx => ({
  ...withoutSending(tx),
  ...reason,
  decodedTx: { ...tx.decodedTx, status: Dropped, isFinal: true },
})

/** What was told as refused, and got in after all, stays for as long as its entry: nobody may have read that it did. */
export function dropOldPayments({ row, now }: { row: LocalHistoryRow; now: number }): LocalHistoryRow {
  const listedIds = new Set(row.confirmedTxs.map(({ id }) => id))
  const kept = Object.entries(row.payments).flatMap(([id, payment]): [string, KeptPayment][] => {
    const { settledAt, isLate } = payment
    if (settledAt === undefined) return [[id, payment]]
    // After a clock was set back, the payment would be forgotten at once, and the same step paid for anew.
    const endedAt = Math.min(settledAt, now)
    const isKept = now - endedAt < keptMs || (isLate && listedIds.has(id))
    return isKept ? [[id, { ...payment, settledAt: endedAt }]] : []
  })
  return { ...row, payments: Object.fromEntries(kept) }
}

/**
 * Whether the network has to be asked again and again. Of a refused payment one hears soon, or when its account is looked
 * at: nothing may ever end it.
 */
export const checkIsFollowed = ({ row, now }: { row: LocalHistoryRow; now: number }): boolean =>
  row.pendingTxs.length > 0 ||
  Object.values(row.payments).some(
    (payment) => checkIsInDoubt(payment) && Math.abs(now - payment.signedAt) < keptMs,
  )

/** Whether a payment on its way has a coin or the nonce of this one. */
export const checkIsTaken = ({
  row: { pendingTxs, payments },
  tx,
  payment: { claims },
}: {
  row: LocalHistoryRow
  tx: AccountHistoryTx
  payment: KeptPayment
}): boolean =>
  pendingTxs.some(
    ({ id }) =>
      id !== tx.id && payments[id]?.claims.exclusive.some((claim) => claims.exclusive.includes(claim)),
  )

/** A payment is written down before it goes out, also one that had been refused. */
export function enterPayment({
  row,
  tx,
  payment,
}: {
  row: LocalHistoryRow
  tx: AccountHistoryTx
  payment: KeptPayment
}): LocalHistoryRow {
  const now = payment.signedAt
  const decodedTx = { ...tx.decodedTx, createdAt: now, updatedAt: now }
  const older = row.confirmedTxs.find(({ decodedTx: { status } }) => status !== Dropped)
  return {
    ...row,
    pendingTxs: uniqueTxsById([{ ...tx, decodedTx }, ...row.pendingTxs]),
    confirmedTxs: row.confirmedTxs.filter(({ id }) => id !== tx.id),
    payments: { ...row.payments, [tx.id]: { ...payment, olderTxid: older?.decodedTx.txid } },
  }
}

/**
 * A payment has failed at its very first try. Its page says so or, once that is gone, the history; unless others of its
 * family go on as if it had never been.
 */
export function failPayment({
  row,
  id,
  isPageGone,
  isInDoubt = false,
  now,
  ...reason
}: Pick<AccountHistoryTx, 'refusal' | 'replacedBy'> & {
  row: LocalHistoryRow
  id: string
  isPageGone: boolean
  isInDoubt?: boolean
  now: number
}): LocalHistoryRow {
  const tx = row.pendingTxs.find((candidate) => candidate.id === id)
  if (!tx) return row
  const payment = row.payments[id]
  const pendingTxs = row.pendingTxs.filter((other) => other !== tx)
  const isReplaced = payment !== undefined && pendingTxs.some(({ replacedId }) => replacedId === id)
  const ended = isReplaced
    ? { settledAt: now, overtaken: tx }
    : { settledAt: isInDoubt ? undefined : now, refused: tx }
  const payments = payment ? { ...row.payments, [id]: { ...payment, ...ended } } : row.payments
  const isToBeShown = isPageGone && !isReplaced && !pendingTxs.some((other) => other.id === tx.replacedId)
  return {
    pendingTxs,
    confirmedTxs: isToBeShown
      ? addConfirmed({ known: row.confirmedTxs, added: [endTx(tx, reason)] })
      : row.confirmedTxs,
    payments,
  }
}

/** Another machine of the network has what one has refused: from now on, it is a payment like any other. */
export function reviveRefused({
  row,
  id,
  now,
  isLate,
}: {
  row: LocalHistoryRow
  id: string
  now: number
  /** The user still believes that it has failed. */
  isLate?: true
}): LocalHistoryRow {
  const payment = row.payments[id]
  if (!payment?.refused) return row
  const { refused, settledAt: _settledAt, ...revived } = payment
  return {
    pendingTxs: uniqueTxsById([refused, ...row.pendingTxs]),
    confirmedTxs: row.confirmedTxs.filter((tx) => tx.id !== id),
    payments: { ...row.payments, [id]: { ...revived, takenAt: now, isLate } },
  }
}

/** The user knows that a payment has got in, though it had been told as refused. It still isn't sent by itself. */
export function acceptLate({ row, id }: { row: LocalHistoryRow; id: string }): LocalHistoryRow | undefined {
  const payment = row.payments[id]
  if (!payment?.isLate) return undefined
  return { ...row, payments: { ...row.payments, [id]: { ...payment, isLate: false } } }
}

/**
 * What was told as refused, or what the network hasn't had for a day, goes out again only if the user says so: it may have
 * been paid otherwise. Of any other payment in two halves, the second always follows the first, or that one's coins would
 * stay locked.
 */
export const checkIsAsleep = ({
  payment: { signedTx, signedAt, wokenAt = signedAt, takenAt, isLate },
  now,
}: {
  payment: KeptPayment
  now: number
}): boolean => {
  if (isLate !== undefined) return true
  const isHalfway = signedTx.commitTx !== undefined && takenAt !== undefined
  return !isHalfway && !checkIsLately({ times: [wokenAt, takenAt], now, mostMs: sleepMs })
}

/** Whether the network lacks a payment that has to go out until it has it. */
export const checkIsMissing = ({
  row: { pendingTxs, payments },
  now,
}: {
  row: LocalHistoryRow
  now: number
}): boolean =>
  pendingTxs.some(({ id }) => {
    const payment = payments[id]
    if (!payment || checkIsAsleep({ payment, now })) return false
    return payment.takenAt === undefined || payment.missedAt !== undefined
  })

/**
 * The network has dropped again what had been told as refused. From here on, it holds nothing: the next payment may take
 * its place.
 */
export const holdBack = (tx: AccountHistoryTx): AccountHistoryTx => ({
  ...endTx(tx, {}),
  sending: ESendingState.Asleep,
})

/**
 * The user wants a payment to go out that isn't sent by itself. Nothing comes of it if that was told as refused, and would
 * push out what they have paid in its place since.
 */
export function wakePayment({
  row: storedRow,
  id,
  now,
}: {
  row: LocalHistoryRow
  id: string
  now: number
}): LocalHistoryRow | undefined {
  const row = reviveRefused({ row: storedRow, id, now })
  const payment = row.payments[id]
  const tx = row.pendingTxs.find((waiting) => waiting.id === id)
  const wasRefused = row !== storedRow || payment?.isLate !== undefined
  if (!payment || !tx) return storedRow
  if (wasRefused && checkIsTaken({ row, tx, payment })) return undefined
  return {
    ...row,
    pendingTxs: row.pendingTxs.map((other) =>
      other === tx ? { ...tx, sending: tx.sending && ESendingState.Lost } : other,
    ),
    payments: { ...row.payments, [id]: { ...payment, isLate: undefined, wokenAt: now } },
  }
}

/** The chain has taken blocks back: what this device sent waits again, the rest is forgotten until it is told anew. */
export function reopenTxs({
  row,
  undoneTxs,
  now,
}: {
  row: LocalHistoryRow
  undoneTxs: AccountHistoryTx[]
  now: number
}): LocalHistoryRow {
  const undoneIds = new Set(undoneTxs.map(({ id }) => id))
  const reopened = row.confirmedTxs
    .filter(({ id, isLocalCreated }) => isLocalCreated && undoneIds.has(id))
    .map((tx) => ({
      ...withoutSending(tx),
      decodedTx: { ...tx.decodedTx, status: Pending, isFinal: undefined },
    }))
  // The rest of their families, too: only the newest is sent again.
  const { rootOf } = createFamilies(row)
  const roots = new Set(reopened.map(rootOf))
  const siblings: AccountHistoryTx[] = []
  const payments = { ...row.payments }
  for (const [id, { overtaken, settledAt: _settledAt, ...payment }] of Object.entries(row.payments)) {
    const isSibling = overtaken && roots.has(rootOf(overtaken))
    if (isSibling) siblings.push(overtaken)
    if (isSibling || undoneIds.has(id)) payments[id] = payment
  }
  // A user who saw the payment fail may have paid anew: it is followed, but not sent again.
  for (const { id, decodedTx } of row.confirmedTxs) {
    if (undoneIds.has(id) && decodedTx.status !== Confirmed) delete payments[id]
  }
  const changed = {
    pendingTxs: uniqueTxsById([...reopened, ...siblings, ...row.pendingTxs]),
    confirmedTxs: row.confirmedTxs.filter(({ id }) => !undoneIds.has(id)),
    payments,
  }
  return dropOldPayments({ row: changed, now })
}
