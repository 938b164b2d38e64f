import { EStakingActionType } from '@shared/endpoints/serverEnums'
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
import { formatRate, formatTokens, formatValue } from './format'
import { describeReturn, describeRewards } from './positions'
import { findOwner } from './readOwner'

const text = (words: string) => ({ text: words })

const item = (title: string, description: string) => ({ title: text(title), description: text(description) })

type Subject = { listed: ListedProduct; terms: EarnTerms }

const isLent = ({ provider }: ListedProduct) => provider.type === 'lending'

const describeIntro = ({ listed, terms }: Subject): EarnGrid => {
  const { token, valueOf, product, currency, network, provider } = listed
  const { extra, total } = terms
  const reward = extra && listed.tokens.get(extra.token)
  return {
    title: text('About it'),
    items: [
      item('Provider', provider.detail.name),
      item('Network', network.name ?? network.networkId),
      item(
        isLent(listed) ? 'Lent by all' : 'Staked by all',
        `${formatTokens(total)} ${token.info.symbol} (${formatValue({ value: valueOf(total, product.token), currency })})`,
      ),
      ...(reward
        ? [item(`${reward.info.name} on top`, `${formatRate(measureExtra({ listed, terms }))} APR`)]
        : []),
    ],
  }
}

const describeRules = ({ listed, terms: { wait } }: Subject): EarnGrid => ({
  title: text('Terms'),
  items: [
    item('Interest', isLent(listed) ? 'Added all the time' : 'Paid each minute, to claim'),
    item('Withdrawal', describeWait(wait)),
    item('Least amount', 'None'),
    ...(wait > 0 ? [item('Parts of it', 'It comes back whole only')] : []),
  ],
})

const describePerformance = ({
  listed: { token, valueOf, product, currency },
  position: { earned, earnedInDay },
}: {
  listed: ListedProduct
  position: EarnPosition
}): EarnGrid => ({
  title: text('Your earnings'),
  items: [
    item('So far', `${formatTokens(earned)} ${token.info.symbol}`),
    item('Worth', formatValue({ value: valueOf(earned, product.token), currency })),
    item('Last 24 hours', `${formatTokens(earnedInDay)} ${token.info.symbol}`),
  ],
})

const describeRisk = (listed: ListedProduct): EarnRisk => ({
  title: text('Risks'),
  items: [
    {
      icon: { icon: 'ErrorOutline' },
      title: text('For testing only'),
      description: text(
        'It stands on a chain of this computer, and its coins are worth nothing. When the chain is deleted, all is gone.',
      ),
    },
    {
      icon: { icon: 'InfoCircleOutline' },
      title: text(isLent(listed) ? 'The rate changes' : 'Your coins are locked'),
      description: text(
        isLent(listed)
          ? 'It goes up when more is borrowed, and down when more is lent.'
          : 'While you wait for them they earn nothing. If you add to them meanwhile, all of them are locked again.',
      ),
    },
  ],
})

const describeNotice = (listed: ListedProduct): EarnRiskNotice => ({
  icon: { icon: 'ErrorOutline' },
  title: text('Before you begin'),
  items: [
    text(`${listed.provider.detail.name} is for testing. Its coins are worth nothing.`),
    text('With real products you may lose money: read their terms first.'),
  ],
  checkboxes: [text('I have read this')],
})

const describeActions = ({
  listed,
  position,
}: {
  listed: ListedProduct
  position?: EarnPosition
}): EarnPageAction[] => [
  { type: EStakingActionType.Deposit, text: text(isLent(listed) ? 'Deposit' : 'Stake') },
  {
    type: position?.return ? EStakingActionType.WithdrawOrder : EStakingActionType.Withdraw,
    text: text('Withdraw'),
    disabled: !position?.amount.gt(0),
  },
]

const describeHeld = ({
  listed,
  position,
}: {
  listed: ListedProduct
  position: EarnPosition
}): Partial<ProtocolDetailsV2Data> => {
  const { token, valueOf, product, currency } = listed
  const { amount } = position
  const coming = describeReturn({ listed, position })
  const value = valueOf(amount, product.token)
  return {
    subscriptionValue: {
      title: text(isLent(listed) ? 'Your deposit' : 'Your stake'),
      fiatValue: amount.isZero() ? '0' : formatValue({ value, currency }),
      formattedValue: formatTokens(amount),
      token,
    },
    ...(coming !== undefined && {
      portfolios: {
        title: text('On its way back'),
        items: [{ type: 'return', title: text(formatTokens(amount)), description: text(coming), token }],
      },
    }),
    rewards: {
      title: text('Rewards'),
      tokens: describeRewards({ listed, position }).flatMap(({ title, token: reward, ...entry }) =>
        title && reward ? [{ ...entry, title, token: reward }] : [],
      ),
    },
    ...(amount.gt(0) && { performance: describePerformance({ listed, position }) }),
  }
}

const describeCountDown = ({ terms: { wait }, position }: Subject & { position?: EarnPosition }) => {
  const coming = position?.return
  if (!coming) return undefined
  return {
    startTime: (coming.from - wait) * 1000,
    endTime: coming.from * 1000,
    description: text('Your stake is on its way back.'),
  }
}

const questions = (listed: ListedProduct) => [
  isLent(listed)
    ? item(
        'Who pays the interest?',
        'Whoever borrows. Here that is the test chain itself, which always owes half of what it lent.',
      )
    : item('Who pays the rewards?', 'The test chain, while you look at your stake.'),
  item(
    'How do I get my money back?',
    isLent(listed)
      ? 'Press “Withdraw”. You can take a part of it or all, at any time.'
      : 'Press “Withdraw” to ask for it, wait, and press it again.',
  ),
]

export const fetchEarnDetails: Call<'fetchEarnDetails'> = async (context) => {
  const listed = await findProduct(context)
  const { earn, product, served, protocol, token } = listed
  const owner = await findOwner({ input: context.input, served })
  const [terms, position] = await Promise.all([
    earn.readTerms(product),
    owner ? earn.readPosition({ product, owner }) : undefined,
  ])
  const subject = { listed, terms }
  const intro = describeIntro(subject)
  const rules = describeRules(subject)
  return {
    protocol,
    token,
    stakeTag: stakeTagOf(listed),
    badgeTags: [{ tag: 'For testing', badge: 'warning' }],
    ...(position && describeHeld({ listed, position })),
    apyDetail: { ...describeRate(terms), title: text('Yearly rate') },
    intro,
    rules,
    profit: { title: text('Profit'), items: [item('Yearly rate', formatRate(terms.rate)), ...rules.items] },
    provider: intro,
    risk: describeRisk(listed),
    riskNoticeDialog: { deposit: describeNotice(listed) },
    actions: describeActions({ listed, position }),
    countDownAlert: describeCountDown({ ...subject, position }),
    alertsV2: [{ alert: 'For testing: coins of this chain are worth nothing.', badge: 'info' }],
    faqs: { title: text('Questions'), items: questions(listed) },
  }
}

/** Ends with the present. */
export const fetchEarnApyHistory: Call<'fetchEarnApyHistory'> = async (context) => {
  const { earn, product } = await findProduct(context)
  const [rates, { rate }] = await Promise.all([earn.readRates(product), earn.readTerms(product)])
  const now = Math.floor(Date.now() / 1000)
  const past = rates.filter(({ time }) => time < now)
  return [...past, { time: now, rate }].map((point) => ({
    time: point.time * 1000,
    apy: point.rate.toFixed(4),
  }))
}
