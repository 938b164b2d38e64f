/*
 * Turns a member's stored rewards into the list a request asks for: each is marked as paid or not,
 * then filtered by kind, status, time and code. sumOf and groupBy are pure helpers that total such
 * lists and split them by a key.
 */
import BigNumber from 'bignumber.js'
import { ownerOf, type ReferralPages, type Reward } from './openReferralBook'

const monthsOf: Record<string, number | undefined> = { '1month': 1, '3months': 3, '6months': 6 }

export const findStart = (timeRange: unknown, now: number): number => {
  const months = monthsOf[String(timeRange)]
  // An unknown or missing range starts at the epoch, so time leaves nothing out.
  if (months === undefined) return 0
  const start = new Date(now)
  const day = start.getDate()
  start.setMonth(start.getMonth() - months)
  // Of a day that the month lacks, JavaScript makes one of the next.
  if (start.getDate() !== day) start.setDate(0)
  return start.getTime()
}

/**
 * The leading 0 gives an empty list the sum 0.
 */
export const sumOf = (rewards: readonly Pick<Reward, 'amount'>[]): BigNumber =>
  BigNumber.sum(0, ...rewards.map(({ amount }) => amount))

/** A member's rewards, as a request narrows them, the oldest first. */
export const listRecords = ({
  pages: { getMember, listRewards },
  userId,
  kind,
  input: { status, timeRange, inviteCode } = {},
}: {
  pages: ReferralPages
  userId: string
  kind: 'earn' | 'perp'
  input?: Record<string, unknown>
}): (Reward & { isPaid: boolean })[] => {
  const { paid } = getMember(userId)
  const start = findStart(timeRange, Date.now())
  // Places are taken before the filter, because the ledger counts paid rewards from the oldest:
  // with paid = 2, places 0 and 1 are paid. After filtering, the places would shift.
  return listRewards(ownerOf.member(userId))
    .map((reward, place) => ({ ...reward, isPaid: place < paid }))
    .filter(
      ({ isPaid, time, code, product }) =>
        (kind === 'earn') === (product !== undefined) &&
        !(status === 'AVAILABLE' && isPaid) &&
        time >= start &&
        (!inviteCode || code === inviteCode),
    )
}

/** In the order in which each key comes first. */
export const groupBy = <Item>(items: readonly Item[], readKey: (item: Item) => string): Item[][] => {
  const groups = new Map<string, Item[]>()
  for (const item of items) {
    const key = readKey(item)
    const group = groups.get(key)
    if (group) group.push(item)
    else groups.set(key, [item])
  }
  return [...groups.values()]
}
