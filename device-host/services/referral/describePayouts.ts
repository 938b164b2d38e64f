/*
 * Picks one owner's payouts and puts them in the form the page shows, all with the same token.
 * Without a token the list is empty.
 */
import type { ReferralPayout } from '@shared/types/referral'
import type { createMoney } from './openMemberRequest'
import type { ReferralPages } from './openReferralBook'

/** What an owner was paid, the newest first. */
export const describePayouts = async ({
  pages: { listPayouts, marks },
  owner,
  inCurrency,
  readToken,
}: Pick<ReturnType<typeof createMoney>, 'inCurrency' | 'readToken'> & {
  pages: ReferralPages
  owner: string
}): Promise<ReferralPayout[]> => {
  const own = listPayouts().filter((payout) => payout.owner === owner)
  const token = await readToken(own)
  if (!token) return []
  // Payouts below this number are paid: a count of 3 covers numbers 0 to 2, and number 3 is still
  // open.
  const countPaid = Number(marks.get('paid') ?? 0)
  return own.toReversed().map(({ txId, networkId, address, time, amount, number }) => ({
    tx: txId,
    networkId,
    address,
    createdAt: new Date(time).toISOString(),
    isPaid: number < countPaid,
    token,
    amount,
    fiatValue: inCurrency(amount),
  }))
}
