import type { EarnApproval, EarnManagePage } from '@shared/types/earn'
import type { EarnAction } from '../../chains/Earn'
import type { Call } from '../Service'
import { describeRate } from './describeRate'
import { findProduct } from './findProducts'
import type { ListedProduct } from './findProducts'
import type { Words } from './loadWords'
import { findOwner } from './readOwner'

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
  const leave = earn.findLeave({ product, action })
  const token = leave && tokens.get(leave.token)
  if (!leave || !token) return undefined
  const exchange = owner && (await (await served.open()).openExchange?.())
  const { allowance = '0' } = exchange
    ? await exchange.readAllowance({ token: leave.token, owner, spender: leave.spender, amount: '0' })
    : {}
  return { approveType: leave.type, approveTarget: leave.spender, token, allowance }
}

/** When money comes back that one asks for. */
export const describeWait = ({ wait, words: { say, sayTime } }: { wait: number; words: Words }): string =>
  wait === 0 ? say('anyTime') : say('afterAsking', { time: sayTime(wait) })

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
  return {
    token: { ...token, balanceParsed: detail?.balanceParsed ?? '0' },
    providerDetail: provider.detail,
    stakeTag: stakeTagOf(listed),
    vault: product.vault,
    rate: describeRate(terms),
    deposit: { disabled: !owner, approval: forDeposit },
    withdraw: {
      disabled: !position?.amount.gt(0),
      balanceParsed: position?.amount.toFixed() ?? '0',
      wholeOnly: terms.wait > 0,
      isRequest: terms.wait > 0 && !isWaiting,
      approval: forWithdrawal,
    },
    withdrawOrders: isWaiting,
    unstakingPeriod: { text: describeWait({ wait: terms.wait, words }) },
    history: { type: 'history', text: { text: words.say('history') } },
    alerts: isWaiting
      ? [{ alert: words.say('comingBackAlert', { symbol: token.info.symbol }), badge: 'warning' }]
      : [],
  }
}
