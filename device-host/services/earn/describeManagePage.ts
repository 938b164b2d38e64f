/*
 * Builds the page where an owner deposits into a product or withdraws from it: balances, limits,
 * approvals, waiting times and alerts. Terms, position, wallet balance and both approvals are read
 * together and then combined. Two conditions shape withdrawals: a wait, which makes the first
 * withdrawal a mere request, and free money running short, which caps the amount. The wording for
 * both is shared with the details page.
 */
import type { EarnApproval, EarnManagePage } from '@shared/types/earn'
import type { EarnAlertRecord } from '@shared/types/earnText'
import type { EarnAction, EarnPosition, EarnTerms } from '../../chains/Earn'
import type { Call } from '../Service'
import { describeRate } from './describeRate'
import { findProduct } from './findProducts'
import type { ListedProduct } from './findProducts'
import { formatRoughly } from './format'
import { findOwner } from './readOwner'

/**
 * A provider code 'abc' and the symbol 'ETH' give 'abc-eth'. Both pages use this, so their tags
 * agree.
 */
export const stakeTagOf = ({ provider, token }: Pick<ListedProduct, 'provider' | 'token'>): string =>
  `${provider.detail.code}-${token.info.symbol.toLowerCase()}`

/** What the owner has to allow first. Missing where a contract takes nothing by itself. */
const describeApproval = async ({
  listed: { earn, product, tokens, served },
  action,
  owner,
}: {
  listed: ListedProduct
  action: EarnAction
  owner?: string
}): Promise<EarnApproval | undefined> => {
  // Both must be there: the chain code has to name a leave for this action, and its token has to
  // be listed, because the page shows that token.
  const leave = earn.findLeave({ product, action })
  const token = leave && tokens.get(leave.token)
  if (!leave || !token) return undefined
  // Without an owner, or on a chain that offers no exchange, nothing is read and the allowance
  // stays '0'. The page then still learns whom to approve.
  const exchange = owner && (await (await served.open()).openExchange?.())
  const { allowance = '0' } = exchange
    ? await exchange.readAllowance({ token: leave.token, owner, spender: leave.spender, amount: '0' })
    : {}
  return { approveType: leave.type, approveTarget: leave.spender, token, allowance }
}

/** What can be taken back now, where that isn't all: the rest is lent out. */
const findLimit = ({ terms: { free }, position }: { terms: EarnTerms; position?: EarnPosition }) =>
  free?.isZero() || free?.lt(position?.amount ?? 0) ? free : undefined

/** When money comes back that one asks for. */
export const describeWait = ({
  listed: { token, words },
  ...state
}: {
  listed: ListedProduct
  terms: EarnTerms
  position?: EarnPosition
}): string => {
  const { say, sayTime } = words
  const { wait } = state.terms
  // A shortage goes before the wait. With 120.5 free, a position of 300 is limited and one of 100
  // isn't. Zero free is a limit even without a position, and it passes this check because a
  // BigNumber object is truthy at zero.
  const limit = findLimit(state)
  if (limit) return say('freeNow', { amount: `${formatRoughly(limit, words)} ${token.info.symbol}` })
  return wait === 0 ? say('anyTime') : say('afterAsking', { time: sayTime(wait) })
}

const warn = (alert: string): EarnAlertRecord => ({ alert, badge: 'warning' })

export const fetchEarnManagePage: Call<'fetchEarnManagePage'> = async (context): Promise<EarnManagePage> => {
  const listed = await findProduct(context)
  const { earn, product, provider, served, token, words } = listed
  const owner = await findOwner({ input: context.input, served })
  const chain = await served.open()
  const [terms, position, [detail], forDeposit, forWithdrawal] = await Promise.all([
    earn.readTerms(product),
    owner ? earn.readPosition({ product, owner }) : undefined,
    owner ? chain.readTokens({ contracts: [product.token], account: { address: owner } }) : [],
    describeApproval({ listed, action: 'deposit', owner }),
    describeApproval({ listed, action: 'withdrawal', owner }),
  ])
  const isWaiting = position?.return !== undefined
  // Both times come from the position, not from the clock of this host, so they can be compared.
  // The very second of the end counts as ready.
  const isReady = position?.return && position.return.from <= position.return.now
  const limit = findLimit({ terms, position })
  const { symbol } = token.info
  // A product with a wait can be left only as a whole. Until that is asked for, withdrawing is a
  // request; while the return is under way it is the withdrawal itself. The period is filled only
  // once the money is ready. The alert about lent money needs a deposit, since a limit of zero
  // exists without one. An argument-free toFixed keeps amounts out of exponent notation.
  return {
    token: { ...token, balanceParsed: detail?.balanceParsed ?? '0' },
    providerDetail: provider.detail,
    stakeTag: stakeTagOf(listed),
    vault: product.vault,
    rate: describeRate({ listed, terms }),
    deposit: { disabled: !owner, approval: forDeposit },
    withdraw: {
      disabled: !position?.amount.gt(0),
      balanceParsed: position?.amount.toFixed() ?? '0',
      maxAmount: limit?.toFixed(),
      wholeOnly: terms.wait > 0,
      isRequest: terms.wait > 0 && !isWaiting,
      period: isReady ? { text: words.say('anyTime') } : undefined,
      approval: forWithdrawal,
    },
    withdrawOrders: isWaiting,
    unstakingPeriod: { text: describeWait({ listed, terms, position }) },
    history: { type: 'history', text: { text: words.say('history') } },
    alerts: [
      ...(isWaiting ? [warn(words.say(isReady ? 'backAlert' : 'comingBackAlert', { symbol }))] : []),
      ...(limit && position?.amount.gt(0)
        ? [warn(words.say('lentOut', { amount: `${formatRoughly(limit, words)} ${symbol}` }))]
        : []),
    ],
  }
}
