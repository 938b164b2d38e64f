/*
 * Answers the app's referral calls, both for members who invite and for the wallets they invited.
 * One referral is opened at the start, and its book is shared by the calls. Calls of a member go
 * through asMember, which opens a member request from the shared place and passes it to the
 * answer, while calls about an invited wallet work on the plain call context. Binding a wallet
 * changes the book first and then notifies the referral, whose start and stop follow the service's
 * own.
 */
import type { InviteeRewards, ReferralLevelDetail, ReferredWallets } from '@shared/types/referral'
import { drawCoin } from '../../pictures'
import { readText } from '../../readFields'
import { createMemberBook } from '../members/createMemberBook'
import type { CallContext, StartService } from '../Service'
import { collectTrades } from './collectTrades'
import { describePayouts } from './describePayouts'
import { describeRates } from './describeRates'
import { describeSummary } from './describeSummary'
import { createInviteCode, listInviteCodes, updateInviteCodeNote } from './inviteCodes'
import { sumOf } from './listRecords'
import { createMoney, openMemberRequest, type MemberRequest, type Place } from './openMemberRequest'
import { openReferral } from './openReferral'
import { ownerOf } from './openReferralBook'
import { exportInvites, listEarnRewards, listPerpsRewards } from './rewardRecords'
import { sayIn } from './sayIn'
import { findLevel, levels } from './settings'

/** Until then, a page that has just been opened has the host to itself. */
const pauseMs = 3000

const star = 'M24 9l4.6 9.8 10.7 1.3-7.9 7.4 2.1 10.6L24 32.9l-9.5 5.2 2.1-10.6-7.9-7.4 10.7-1.3z'

/**
 * Names an invited wallet by network and address. The rewards of an invitee and the binding check
 * both look it up this way, so they agree on which wallet is meant.
 */
const readAccount = ({ input }: CallContext) => ({
  networkId: readText(input, 'networkId'),
  address: readText(input, 'address'),
})

const listLevels = async ({ userId, pages, context }: MemberRequest): Promise<ReferralLevelDetail> => {
  // Counted once for the whole answer. findLevel returns an entry of `levels` itself, so comparing
  // by identity marks exactly one as current: with 5 wallets the thresholds 0, 3 and 10 give level
  // 2.
  const referredWallets = pages.countWallets(userId)
  const say = sayIn(context.locale)
  return {
    referredWallets,
    levels: levels.map((entry) => ({
      level: entry.level,
      label: say('level', { level: entry.level }),
      icon: drawCoin({ colour: entry.colour, mark: star }),
      isCurrent: entry === findLevel(referredWallets),
      commissionRates: describeRates(entry, context.locale),
      requiredWallets: entry.requiredWallets,
    })),
  }
}

const listWallets = async ({ userId, pages }: MemberRequest): Promise<ReferredWallets> => {
  // The codes hold only keys of wallets. A key without a record in the pages is dropped below, so
  // the total counts the wallets found, not the keys.
  const keys = pages.listCodes(userId).flatMap(({ wallets }) => wallets)
  const items = keys
    .flatMap((key) => pages.wallets.get(key) ?? [])
    .toSorted((a, b) => b.createdAt - a.createdAt)
    .map(({ address, networkId, createdAt }) => ({
      total: 1,
      items: [{ address, networkId, createdAt: new Date(createdAt).toISOString() }],
    }))
  return { total: items.length, items, networks: [] }
}

const describeInvitee = async (place: Place, context: CallContext): Promise<InviteeRewards> => {
  // Collecting comes before reading, so that the pages read next can include trades gathered by
  // this very call.
  await collectTrades(place.book)
  const pages = await place.book.read()
  const found = pages.findWallet(readAccount(context))
  // A wallet that nobody invited gets zeros and an empty history rather than an error, without a
  // code or a token.
  if (!found) return { undistributed: { amount: '0', fiatValue: '0' }, history: [] }
  // Rewards are listed here for the wallet as owner, not for a member as in the other calls.
  const owner = ownerOf.wallet(found.key)
  const money = createMoney(place, context)
  // The sum due takes the list that starts from the wallet's own `paid`, while the token below is
  // read from the list without it. The amount becomes text once and serves for both the plain and
  // the converted value.
  const due = sumOf(pages.listRewards(owner, found.wallet.paid)).toFixed()
  return {
    inviteCode: found.wallet.code,
    token: await money.readToken(pages.listRewards(owner)),
    undistributed: { amount: due, fiatValue: money.inCurrency(due) },
    history: await describePayouts({ ...money, pages, owner }),
  }
}

/** Who invited whom, and what it brings them: shares of what friends pay and earn on the test chain. */
export const startReferral: StartService = ({ chains, openStore }) => {
  // The first chain with perps serves referrals. Without one this is undefined and is passed on as
  // such.
  const served = chains.find(({ hasPerps }) => hasPerps)
  const referral = openReferral({ chains, openStore, served })
  const { book } = referral
  // Built once and shared, whereas asMember opens a new member request for each call. If that
  // fails, the answer doesn't run and the error goes to the caller.
  const place: Place = { book, served, members: createMemberBook({ openStore }) }
  const asMember =
    <Reply>(answer: (request: MemberRequest) => Promise<Reply>) =>
    async (context: CallContext) =>
      answer(await openMemberRequest(place, context))

  return {
    calls: {
      fetchInviteSummary: asMember(describeSummary),
      fetchInviteCodes: asMember(listInviteCodes),
      createInviteCode: asMember(createInviteCode),
      updateInviteCodeNote: asMember(updateInviteCodeNote),
      fetchReferralLevels: asMember(listLevels),
      fetchReferredWallets: asMember(listWallets),
      fetchEarnRewards: asMember(listEarnRewards),
      fetchPerpsRewards: asMember(listPerpsRewards),
      exportInvites: asMember(exportInvites),
      fetchRewardPayouts: asMember(async ({ userId, ...request }) => {
        // The same description as an invitee's history, but with the member as the owner of the
        // payouts.
        const items = await describePayouts({ ...request, owner: ownerOf.member(userId) })
        return { total: items.length, items }
      }),
      // No hardware is sold here.
      fetchReferredOrders: asMember(async () => ({ total: 0, items: [] })),
      fetchHardwareRewards: asMember(async () => ({ total: 0, items: [] })),
      fetchHardwareCumulativeRewards: asMember(async () => ({ fiatValue: '0' })),

      // Needs no member: it shows the lowest level, with a rebate of 20 and a discount of 10
      // percent.
      fetchReferralPostConfig: async ({ locale }) => ({ commissionRates: describeRates(levels[0], locale) }),
      fetchInviteeRewards: (context) => describeInvitee(place, context),
      // Only reads the book, without collecting trades first.
      checkWalletBinding: async (context) => ({
        isBound: (await book.read()).findWallet(readAccount(context)) !== undefined,
      }),
      bindWallet: async (context) => {
        // Loaded with the first binding, not with the service; later calls get the module already
        // loaded.
        const { bindWallet } = await import('./bindWallet')
        await bindWallet(book, context)
        // Reached only once the binding has succeeded. A refused one throws before this, so the
        // referral isn't told of it.
        referral.noteBinding()
        return {}
      },
      bindPerpsWallet: async (context) => {
        const { bindPerpsWallet } = await import('./bindWallet')
        await bindPerpsWallet(book, context)
        referral.noteBinding()
        return {}
      },
    },
    connect: () => referral.start(pauseMs),
    stop: referral.stop,
  }
}
