/*
 * Builds the page about one earn product and the history of its rate. The details call finds the
 * product, reads its terms, the owner's position and the wallet balance at the same time, and
 * passes them as one subject to small functions that each return a section. Without an owner there
 * is no position: what the account holds is then left out, and withdrawing is disabled. Texts are
 * looked up by key through the words of the product, so hardly any wording stands here.
 */
import { EStakingActionType } from '@shared/endpoints/serverEnums'
import type { EarnQuestion } from '@shared/types/earn'
import type {
  EarnGrid,
  EarnPageAction,
  EarnRisk,
  EarnRiskNotice,
  ProtocolDetailsV2Data,
} from '@shared/types/earnDetails'
import type { EarnPosition, EarnTerms } from '../../chains/Earn'
import type { Call } from '../Service'
import { describeWait, stakeTagOf } from './describeManagePage'
import { describeRate, measureExtra } from './describeRate'
import { findProduct } from './findProducts'
import type { ListedProduct } from './findProducts'
import { formatRate, formatRoughly, formatTokens, formatValue } from './format'
import type { Words } from './loadWords'
import { describeReturn, describeRewards } from './positions'
import { findOwner } from './readOwner'

type Subject = { listed: ListedProduct; terms: EarnTerms; position?: EarnPosition }
/**
 * Unlike in a Subject, the position is required here, so callers have to check for it first.
 */
type Held = { listed: ListedProduct; position: EarnPosition }

const text = (words: string) => ({ text: words })
const item = (title: string, description: string) => ({ title: text(title), description: text(description) })

/**
 * Every type other than 'lending' gets the wording of a stake.
 */
const isLent = ({ provider }: ListedProduct) => provider.type === 'lending'

const describeProvider = ({ listed, terms: { total } }: Subject): EarnGrid => {
  const { token, valueOf, product, currency, network, provider, words } = listed
  const { say } = words
  // The total is counted in tokens; valueOf turns it into money before it is formatted in the
  // chosen currency.
  const value = formatValue({ value: valueOf(total, product.token), currency, words })
  return {
    title: text(say('about')),
    items: [
      item(say('provider'), provider.detail.name),
      item(say('network'), network.name ?? network.networkId),
      item(
        say(isLent(listed) ? 'lentByAll' : 'stakedByAll'),
        `${formatRoughly(total, words)} ${token.info.symbol} (${value})`,
      ),
    ],
  }
}

const describeProfit = ({ listed, terms, position }: Subject): EarnGrid => {
  const { say } = listed.words
  // Undefined where the terms have no extra, or where its token isn't among the listed ones.
  // Either way the row for it is left out below, as there would be no name to show.
  const reward = terms.extra && listed.tokens.get(terms.extra.token)
  return {
    title: text(say('terms')),
    items: [
      item(say('yearlyRate'), formatRate(terms.rate, listed.words)),
      ...(reward
        ? [
            item(
              say('onTop', { token: reward.info.name }),
              formatRate(measureExtra({ listed, terms }), listed.words),
            ),
          ]
        : []),
      item(say('interest'), say(isLent(listed) ? 'addedAllTheTime' : 'paidEachMinute')),
      item(say('withdrawal'), describeWait({ listed, terms, position })),
    ],
  }
}

const describeRisk = (listed: ListedProduct): EarnRisk => {
  const { say } = listed.words
  // The keys are kept as a pair of literals by 'as const', so title and description stay precise
  // types after the split and not just any string.
  const [title, description] = isLent(listed)
    ? (['rateRisk', 'rateRiskText'] as const)
    : (['lockedRisk', 'lockedRiskText'] as const)
  return {
    title: text(say('risks')),
    items: [
      { icon: { icon: 'ErrorOutline' }, ...item(say('forTesting'), say('testRiskText')) },
      { icon: { icon: 'InfoCircleOutline' }, ...item(say(title), say(description)) },
    ],
  }
}

const describeNotice = ({ say }: Words): EarnRiskNotice => ({
  icon: { icon: 'ErrorOutline' },
  title: text(say('beforeYouBegin')),
  items: [text(say('noticeTest')), text(say('noticeReal'))],
  checkboxes: [text(say('haveRead'))],
})

/** Whoever has no such token yet can swap for it. */
const describeActions = ({ listed, position, hasNone }: Subject & { hasNone: boolean }): EarnPageAction[] => {
  // The offer to swap needs three things at once: an empty wallet, a token that isn't the native
  // coin, and nothing deposited. Someone with 0 in the wallet and 5 deposited still gets the
  // withdraw button, or the deposit would be out of reach from here.
  const { say } = listed.words
  const { isNative, symbol } = listed.token.info
  const deposit = { type: EStakingActionType.Deposit, text: text(say('deposit')) }
  if (hasNone && !isNative && !position?.amount.gt(0)) {
    return [deposit, { type: EStakingActionType.Trade, text: text(say('getToken', { symbol })) }]
  }
  // A return under way changes the type of the withdraw button to an order. A missing position
  // makes the comparison undefined, which its negation turns into disabled.
  return [
    deposit,
    {
      type: position?.return ? EStakingActionType.WithdrawOrder : EStakingActionType.Withdraw,
      text: text(say('withdraw')),
      disabled: !position?.amount.gt(0),
    },
  ]
}

/** What the account has of it. */
const describeHeld = ({ listed, position }: Held): Partial<ProtocolDetailsV2Data> => {
  const { token, valueOf, product, currency, words } = listed
  const { say } = words
  const { amount, earned, earnedInDay } = position
  // Undefined when nothing is on its way back, and then the whole portfolios section is left out,
  // not shown empty.
  const coming = describeReturn({ listed, position })
  // With nothing deposited, a reward stays listed only if its button can still be pressed, so
  // leftovers can be claimed after a full withdrawal. Entries without a title or token are
  // dropped, since the page needs both. Earnings appear once they are above zero.
  return {
    subscriptionValue: {
      title: text(say(isLent(listed) ? 'yourDeposit' : 'yourStake')),
      fiatValue: amount.isZero()
        ? '0'
        : formatValue({ value: valueOf(amount, product.token), currency, words }),
      formattedValue: formatTokens(amount, words),
      token,
    },
    ...(coming !== undefined && {
      portfolios: {
        title: text(say('comingBack')),
        // Always the whole stake.
        items: [
          {
            type: 'return',
            title: text(`${formatTokens(amount, words)} ${token.info.symbol}`),
            description: text(coming),
            token,
          },
        ],
      },
    }),
    rewards: {
      title: text(say('rewards')),
      tokens: describeRewards({ listed, position })
        .filter(({ button }) => amount.gt(0) || !button?.disabled)
        .flatMap(({ title, token: reward, ...entry }) =>
          title && reward ? [{ ...entry, title, token: reward }] : [],
        ),
    },
    ...(earned.gt(0) && {
      performance: {
        title: text(say('earnings')),
        items: [
          item(say('soFar'), `${formatTokens(earned, words)} ${token.info.symbol}`),
          item(say('lastDay'), `${formatTokens(earnedInDay, words)} ${token.info.symbol}`),
        ],
      },
    }),
  }
}

/**
 * The position knows only when the wait ends, so the start is counted back from there. These are
 * seconds, and the page wants milliseconds: an end at 1000120 with a wait of 120 gives 1000000000
 * to 1000120000. Without a return there is no countdown.
 */
const describeCountDown = ({ listed, terms: { wait }, position }: Subject) => {
  const coming = position?.return
  return (
    coming && {
      startTime: (coming.from - wait) * 1000,
      endTime: coming.from * 1000,
      description: text(listed.words.say('comingBack')),
    }
  )
}

/**
 * The same two questions for both kinds of product; only the answers differ.
 */
const listQuestions = (listed: ListedProduct): EarnQuestion[] => {
  const { say } = listed.words
  return isLent(listed)
    ? [item(say('questionPays'), say('questionPaysLent')), item(say('questionBack'), say('questionBackLent'))]
    : [
        item(say('questionPays'), say('questionPaysStaked')),
        item(say('questionBack'), say('questionBackStaked')),
      ]
}

export const fetchEarnDetails: Call<'fetchEarnDetails'> = async (context) => {
  const listed = await findProduct(context)
  const { earn, product, served, protocol, token, words } = listed
  // The owner may be missing here, as the page can also be read without an account.
  const owner = await findOwner({ input: context.input, served })
  const chain = await served.open()
  // None of these reads depends on another, so they run together, and one failure fails the page.
  // Without an owner the token list is empty and available is undefined. The balance then doesn't
  // equal '0', so nobody unknown is told to swap for the token.
  const [terms, position, [available]] = await Promise.all([
    earn.readTerms(product),
    owner ? earn.readPosition({ product, owner }) : undefined,
    owner ? chain.readTokens({ contracts: [product.token], account: { address: owner } }) : [],
  ])
  const subject = { listed, terms, position }
  // Made once, because each of the two is returned under two names.
  const [provider, profit] = [describeProvider(subject), describeProfit(subject)]
  return {
    protocol,
    token,
    stakeTag: stakeTagOf(listed),
    badgeTags: [{ tag: words.say('forTesting'), badge: 'warning' }],
    ...(position && describeHeld({ listed, position })),
    apyDetail: { ...describeRate({ listed, terms }), title: text(words.say('yearlyRate')) },
    // The pages show the same facts under names of their own.
    intro: provider,
    provider,
    rules: profit,
    profit,
    risk: describeRisk(listed),
    riskNoticeDialog: { deposit: describeNotice(words) },
    actions: describeActions({ ...subject, hasNone: available?.balance === '0' }),
    countDownAlert: describeCountDown(subject),
    alertsV2: [{ alert: words.say('noticeTest'), badge: 'info' }],
    faqs: { title: text(words.say('questions')), items: listQuestions(listed) },
  }
}

/** Ends with the present. */
export const fetchEarnApyHistory: Call<'fetchEarnApyHistory'> = async (context) => {
  const { earn, product } = await findProduct(context)
  // The stored rates and the present one come from different reads; the present one is added as
  // the last point below.
  const [rates, { rate }] = await Promise.all([earn.readRates(product), earn.readTerms(product)])
  const now = Math.floor(Date.now() / 1000)
  // Points at or after the present are dropped, so that no time appears twice and the added point
  // stays the latest. With now at 1000, a point at 900 is kept and one at 1000 gives way to the
  // present rate. The order of the others stays as readRates gave it.
  const past = rates.filter(({ time }) => time < now)
  // Seconds become milliseconds, and the rate a text with four decimals.
  return [...past, { time: now, rate }].map((point) => ({
    time: point.time * 1000,
    apy: point.rate.toFixed(4),
  }))
}
