/*
 * Gathers a member's level, totals, dues and next payout for one page. The rewards are read once
 * for each kind, and both the totals and the dues come from these two lists: totals count paid and
 * unpaid rewards, dues the unpaid alone.
 */
import type { ReferralSummary } from '@shared/types/referral'
import { listRecords, sumOf } from './listRecords'
import type { MemberRequest } from './openMemberRequest'
import { sayIn } from './sayIn'
import { findLevel, levels, readPayoutPeriod } from './settings'

/**
 * Without an origin the link is just a path, such as /r/ABC.
 */
export const linkTo = (code: string, { context: { origin = '' } }: MemberRequest): string =>
  `${origin}/r/${code}`

export const describeSummary = async (request: MemberRequest): Promise<ReferralSummary> => {
  const { userId, pages, member, context, served, inCurrency, readToken, describeReward } = request
  const say = sayIn(context.locale)
  const nameLevel = ({ level }: { level: number }) => ({ level, label: say('level', { level }) })
  const wallets = pages.countWallets(userId)
  const earn = listRecords({ pages, userId, kind: 'earn' })
  const perp = listRecords({ pages, userId, kind: 'perp' })
  const token = await readToken([...earn, ...perp])
  // Joins all unpaid rewards of a kind into one entry. The list is empty if nothing is due or no
  // token is found.
  const listDue = (rewards: typeof earn) => {
    const due = rewards.filter(({ isPaid }) => !isPaid)
    return token && due.length > 0 ? [describeReward(token, due)] : []
  }
  // Payouts fall on whole multiples of the period: if it were 1000 ms, a clock at 2500 would give
  // 3000, and one at exactly 3000 gives 4000.
  const period = readPayoutPeriod()
  return {
    inviteCode: member.codes[0],
    inviteUrl: linkTo(member.codes[0], request),
    rebateConfig: nameLevel(findLevel(wallets)),
    rebateLevels: levels.map(nameLevel),
    referred: { orders: 0, wallets },
    cumulativeRewards: {
      total: inCurrency(sumOf([...earn, ...perp])),
      hardwareSales: '0',
      earn: inCurrency(sumOf(earn)),
      perp: inCurrency(sumOf(perp)),
    },
    hardwareSales: [],
    onChain: { available: listDue(earn), perp: listDue(perp) },
    payout: {
      enabledNetworks: served ? [served.network.id] : [],
      address: member.payoutAddress,
      nextAt: new Date((Math.floor(Date.now() / period) + 1) * period).toISOString(),
    },
  }
}
