import { checkIsInDoubt } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import type { LocalHistoryRow } from '@background/dbs/simple/entities/SimpleDbEntityLocalHistory'
import { askInTime } from '@chains/base/nodes/askInTime'
import type { VaultBase } from '@chains/base/VaultBase'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import type { DecodedTx } from '@shared/types/decodedTx'
import { checkIsAlike, checkIsInstead, compareTransfers } from './compareTransfers'
import { findObstacle } from './findObstacle'

type Search = { vault: VaultBase; row: LocalHistoryRow; decodedTxs: DecodedTx[] }

const checkOverlaps = (claims: string[], others: string[]) => claims.some((claim) => others.includes(claim))

const isDropped = ({ decodedTx: { status } }: AccountHistoryTx) => status === EDecodedTxStatus.Dropped

/**
 * Whether a new payment may be meant to take the place of a refused one. A user who has since paid the same was asked
 * about that then. For another amount, one such question is enough.
 */
export const checkIsInItsPlace = (search: Parameters<typeof checkWasAsked>[0]): boolean =>
  checkIsInstead(search, search.tx) && !checkWasAsked(search)

function checkWasAsked({
  row: { pendingTxs, confirmedTxs },
  tx,
  decodedTx,
}: Pick<Search, 'row'> & { tx: AccountHistoryTx; decodedTx: DecodedTx }): boolean {
  const checkIsSame = checkIsAlike({ decodedTx }, tx) ? checkIsAlike : checkIsInstead
  // One from a time that lies ahead was paid before the clock was set right, and nobody knows when.
  const isLater = ({ createdAt = 0 }: DecodedTx) =>
    createdAt > (tx.decodedTx.createdAt ?? 0) && createdAt <= Date.now()
  return [...pendingTxs, ...confirmedTxs].some(
    (other) =>
      other.isLocalCreated && !isDropped(other) && checkIsSame(other, tx) && isLater(other.decodedTx),
  )
}

/** Only what is in a block has taken another one's place: one that waits there, or ended without a block, may lose it. */
const checkIsInBlock = ({ decodedTx: { status } }: AccountHistoryTx): boolean =>
  status === EDecodedTxStatus.Confirmed || status === EDecodedTxStatus.Failed

/** Two orders of the same may each have a deposit address of their own. */
const checkIsOvertaken = async (vault: VaultBase, tx: AccountHistoryTx): Promise<boolean> =>
  !tx.swapInfo && (await askInTime(() => vault.checkIsOvertaken(tx))) === true

/**
 * The same payment, given up, whose place no other payment of this device has taken, and neither will the new one: it may
 * still get in, beside the new one.
 */
export async function findHiddenTransfer(search: Search): Promise<AccountHistoryTx | undefined> {
  const refused = await findRefused(search)
  if (!refused) return findEnded(search)
  // Shown as on its way, it would have the user wait in vain.
  return { ...refused, decodedTx: { ...refused.decodedTx, status: EDecodedTxStatus.Dropped } }
}

/** Finds a refused payment that may be in a block all the same, or still get there. */
async function findRefused({ vault, row, decodedTxs }: Search) {
  const { paymentEndsAreTold } = await vault.getVaultSettings()
  const { pendingTxs, confirmedTxs, payments } = row
  for (const payment of Object.values(payments)) {
    const { refused: tx, claims } = payment
    if (!tx || tx.replacedId !== undefined) continue
    const newTxs = decodedTxs.filter((decodedTx) => checkIsInItsPlace({ row, tx, decodedTx }))
    if (newTxs.length === 0) continue
    if (claims.exclusive.length === 0) {
      const isOver = (await findObstacle({ vault, tx }).catch(() => undefined)) !== undefined
      const isAlike = newTxs.some((decodedTx) => checkIsAlike({ decodedTx }, tx))
      // Until a refused payment has run out, its own bytes are sent again in place of a new payment of the same.
      const isSentAgain = newTxs.some((decodedTx) => compareTransfers({ decodedTx }, tx))
      if (isOver ? paymentEndsAreTold && isAlike : !isSentAgain) return tx
      continue
    }
    const isTakenByOwn = [...pendingTxs, ...confirmedTxs].some((other) => {
      const rival = payments[other.id]
      if (!rival || rival.refused || !checkOverlaps(rival.claims.exclusive, claims.exclusive)) return false
      // What never left the device can't come back either.
      return checkIsInBlock(other) || !checkIsInDoubt(payment)
    })
    if (isTakenByOwn) continue
    for (const decodedTx of newTxs) {
      const { exclusive = [] } = (await vault.describeClaims({ decodedTx }).catch(() => undefined)) ?? {}
      // Some chains choose their coins only at the signature.
      if (exclusive.length === 0 || checkOverlaps(exclusive, claims.exclusive)) continue
      // The journal ends a doubt as soon as something else has the place.
      if (checkIsInDoubt(payment) || !(await checkIsOvertaken(vault, tx))) return tx
    }
  }
  return undefined
}

/**
 * Finds a payment that has ended by a node's word alone. A node that lies may have kept it back, called it over, and
 * named another number for the next one. Or it hides that the payment got in before its end.
 */
async function findEnded({ vault, row, decodedTxs }: Search): Promise<AccountHistoryTx | undefined> {
  const { pendingTxs, confirmedTxs, payments } = row
  const readExclusive = async (tx: Pick<AccountHistoryTx, 'decodedTx'> & { id?: string }) =>
    (payments[tx.id ?? '']?.claims ?? (await vault.describeClaims(tx).catch(() => undefined)))?.exclusive ??
    []
  const ownTxs = [...pendingTxs, ...confirmedTxs].filter(({ isLocalCreated }) => isLocalCreated)

  for (const tx of ownTxs.filter(isDropped)) {
    if (!tx.hasRunOut && !tx.replacedBy) continue
    const sameTxs = decodedTxs.filter(
      (decodedTx) => checkIsAlike({ decodedTx }, tx) && !checkWasAsked({ row, tx, decodedTx }),
    )
    if (sameTxs.length === 0) continue
    const claims = await readExclusive(tx)
    const checkIsInPlace = async (other: AccountHistoryTx) =>
      checkOverlaps(await readExclusive(other), claims)
    const others = ownTxs.filter(checkIsInBlock)
    if ((await Promise.all(others.map(checkIsInPlace))).some(Boolean)) continue
    const newClaims = await Promise.all(sameTxs.map((decodedTx) => readExclusive({ decodedTx })))
    if (newClaims.every((exclusive) => checkOverlaps(exclusive, claims))) continue
    if (!(await checkIsOvertaken(vault, tx))) return tx
  }
  return undefined
}
