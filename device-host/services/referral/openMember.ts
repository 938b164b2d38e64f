import type { Home } from '../Service'
import { openReferralBook, type MemberRecord } from './openReferralBook'

/** A member's codes and payout address. Everybody has a code. */
export const openMember = async (
  { openStore }: Pick<Home, 'openStore'>,
  userId: string,
): Promise<MemberRecord> => {
  const book = openReferralBook({ openStore })
  const known = (await book.read()).getMember(userId)
  if (known.codes.length > 0) return known
  return book.change(({ getMember, addCode }) => {
    if (getMember(userId).codes.length === 0) addCode(userId)
    return getMember(userId)
  })
}

/** Friends keep what they have from the member's codes. Nothing else is left. */
export const forgetMember = ({ openStore }: Pick<Home, 'openStore'>, userId: string): Promise<void> =>
  openReferralBook({ openStore }).change(({ members, codes, listCodes }) => {
    for (const code of listCodes(userId)) codes.putSync(code.code, { ...code, userId: '', note: '' })
    members.removeSync(userId)
  })
