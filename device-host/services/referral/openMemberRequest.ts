/*
 * Gathers what a member's referral call works with: the user behind the token, the member record,
 * the book's pages and helpers for money. Amounts stay decimal strings in dollars, and are
 * converted to the caller's currency only when a reply is described.
 */
import BigNumber from 'bignumber.js'
import type { ReferralReward } from '@shared/types/referral'
import type { TokenRecord } from '@shared/types/serverToken'
import type { ServedChain } from '../../chains/gatherChains'
import { dollarIn } from '../currencies'
import type { MemberBook } from '../members/createMemberBook'
import { readCaller } from '../members/readCaller'
import type { CallContext } from '../Service'
import { collectTrades } from './collectTrades'
import { sumOf } from './listRecords'
import { openMember } from './openMember'
import type { ReferralBook } from './openReferralBook'
import { readDollar } from './readDollar'

export type Place = { book: ReferralBook; members: MemberBook; served: ServedChain | undefined }

/** Amounts of test dollars as the page shows them. The chain is only asked where there are some. */
export const createMoney = (
  { book, served }: Pick<Place, 'book' | 'served'>,
  { currency }: Pick<CallContext, 'currency'>,
) => {
  // toFixed without an argument writes all digits and no exponent, so tiny rewards stay plain
  // decimals.
  const inCurrency = (amount: BigNumber.Value): string =>
    new BigNumber(amount).times(dollarIn(currency)).toFixed()
  return {
    inCurrency,
    readToken: async (items: readonly unknown[]): Promise<TokenRecord | undefined> =>
      items.length > 0 ? readDollar(book, served) : undefined,
    describeReward: (token: TokenRecord, rewards: Parameters<typeof sumOf>[0]): ReferralReward => {
      // One token counts as one dollar, so the same string serves as amount and as usdValue.
      const amount = sumOf(rewards).toFixed()
      return { token, amount, usdValue: amount, fiatValue: inCurrency(amount) }
    },
  }
}

/** Who asks, and all that has happened until now. */
export const openMemberRequest = async (place: Place, context: CallContext) => {
  const { userId } = await place.members.read(readCaller(context).token)
  // Trades are booked before the member is read, since each new reward raises the count in the
  // member's record. Read earlier, the record would miss the latest ones.
  await collectTrades(place.book)
  const member = await openMember(context, userId)
  return { ...place, ...createMoney(place, context), context, userId, member, pages: await place.book.read() }
}

export type MemberRequest = Awaited<ReturnType<typeof openMemberRequest>>
