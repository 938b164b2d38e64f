/*
 * Turns the rewards that listRecords picks for a member into two nested listings and a CSV file.
 * Both listings run through one helper, which groups the rewards by account and sums them in the
 * request's currency, while a callback shapes the items within an account. The export hands the
 * same kind of records straight to writeCsv.
 */
import BigNumber from 'bignumber.js'
import type { EarnRewardRecords, PerpsRewardRecords } from '@shared/types/referral'
import type { TokenRecord } from '@shared/types/serverToken'
import { TextFile } from '../TextFile'
import { groupBy, listRecords, sumOf } from './listRecords'
import type { MemberRequest } from './openMemberRequest'
import type { Reward } from './openReferralBook'
import { writeCsv } from './writeCsv'

const listAccounts = async <Item>(
  { pages, userId, context: { input }, inCurrency, readToken }: MemberRequest,
  kind: 'earn' | 'perp',
  describe: (rewards: Reward[], token: TokenRecord) => Item[],
) => {
  const rewards = listRecords({ pages, userId, kind, input })
  const token = await readToken(rewards)
  // Without a token there are no accounts and total is 0, yet fiatValue below still sums the
  // rewards.
  const accounts = token ? groupBy(rewards.toReversed(), ({ account }) => account) : []
  return {
    total: accounts.length,
    fiatValue: inCurrency(sumOf(rewards)),
    items: accounts.map((own) => ({
      accountAddress: own[0].account,
      fiatValue: inCurrency(sumOf(own)),
      items: token ? describe(own, token) : [],
    })),
  }
}

export const listEarnRewards = (request: MemberRequest): Promise<EarnRewardRecords> =>
  listAccounts(request, 'earn', (own, token) =>
    groupBy(own, ({ product }) => JSON.stringify(product)).flatMap((group) => {
      // The product is the group's key, so the first reward speaks for all of them. Rewards
      // without a product are dropped here but still count in the account's fiatValue.
      const [{ product }] = group
      return product ? [{ ...request.describeReward(token, group), ...product }] : []
    }),
  )

export const listPerpsRewards = (request: MemberRequest): Promise<PerpsRewardRecords> =>
  listAccounts(request, 'perp', (own, token) => {
    // The leading 0 keeps the sum a number even for an empty list.
    const volume = BigNumber.sum(0, ...own.map((reward) => reward.volume ?? 0))
    return [{ ...request.describeReward(token, own), tradingVolumeFiatValue: request.inCurrency(volume) }]
  })

export const exportInvites = async ({
  pages,
  userId,
  context: { input },
}: MemberRequest): Promise<TextFile> => {
  const kind = input.subject === 'Perp' || input.tab === 'Perp' ? 'perp' : 'earn'
  // No hardware is sold here.
  const rewards = input.subject === 'HardwareSales' ? [] : listRecords({ pages, userId, kind, input })
  // Keeps only letters, digits and underscores, so no slash or dot gets into the file name:
  // "a/b-7" becomes "ab7".
  const range = String(input.timeRange).replaceAll(/\W/g, '')
  return new TextFile(writeCsv(rewards, pages.listCodes(userId)), `rewards_${kind}_${range}.csv`)
}
