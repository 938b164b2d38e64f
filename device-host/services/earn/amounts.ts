/*
 * Answers the calls about an amount that is put into a product, taken back or claimed: whether it
 * may be, what comes of it, what the fee is worth and how much a spender may already move. The
 * first three find the product by the call's context and read its position or terms from the
 * contracts. The allowance needs no product and goes through the exchange of the chain. Amounts
 * are counted in tokens, with decimals, as BigNumber.
 */
import BigNumber from 'bignumber.js'
import { ECheckAmountActionType } from '@shared/endpoints/serverEnums'
import type { EarnTransactionConfirmation } from '@shared/types/earn'
import type { Call } from '../Service'
import { openExchange } from '../swap/readInput'
import { readAddress, refuse } from '../wallet/readInput'
import { isForAll, readAmount } from './builds'
import { refuseFor } from './explainRefusal'
import { findProduct } from './findProducts'
import type { ListedProduct } from './findProducts'
import { formatRoughly, formatValue } from './format'
import { findOwner, readOwner } from './readOwner'

/**
 * Compares the amount with the owner's balance on the chain. If the chain returns no such token,
 * the balance counts as zero, so whatever is above zero is refused.
 */
const checkDeposit = async ({
  listed: { served, product, token, words },
  owner,
  amount,
}: {
  listed: ListedProduct
  owner: string
  amount: BigNumber
}) => {
  const chain = await served.open()
  const [detail] = await chain.readTokens({ contracts: [product.token], account: { address: owner } })
  const balance = new BigNumber(detail?.balanceParsed ?? 0)
  if (amount.gt(balance)) {
    refuse(words.say('balance', { amount: `${formatRoughly(balance, words)} ${token.info.symbol}` }))
  }
}

/**
 * The order of the checks decides which reason the user reads when several apply: too early,
 * nothing there, more than there is, more than is free, and last a part where only the whole can
 * go.
 */
const checkWithdrawal = async ({
  listed,
  owner,
  amount,
}: {
  listed: ListedProduct
  owner: string
  /** Missing for all. */
  amount?: BigNumber
}) => {
  const { earn, product } = listed
  const [position, { wait, free }] = await Promise.all([
    earn.readPosition({ product, owner }),
    earn.readTerms(product),
  ])
  // With from at 500 and now at 200, 300 are left and the call is refused. Once from has passed,
  // this is zero or less. Without a return under way there is nothing to wait for.
  const left = position.return ? position.return.from - position.return.now : 0
  if (left > 0) refuseFor({ refusal: { reason: 'tooEarly', left }, listed })
  if (position.amount.isZero()) refuseFor({ refusal: { reason: 'nothing' }, listed })
  // Zero means all, just as a missing amount does, so both are measured by the whole position.
  const wanted = amount?.gt(0) ? amount : position.amount
  if (wanted.gt(position.amount)) refuseFor({ refusal: { reason: 'tooMuch' }, listed })
  // Products that name no free amount skip this limit.
  if (free?.lt(wanted)) refuseFor({ refusal: { reason: 'lentOut', free }, listed })
  if (!amount || amount.isZero()) return
  // Where there is a wait, only the whole position can be asked back: of 10, asking for 4 is
  // refused and 10 passes. Asking for all has returned above.
  if (wait > 0 && !amount.eq(position.amount)) refuseFor({ refusal: { reason: 'whole' }, listed })
}

/** What is refused comes as an error, in words for the user. */
export const checkEarnAmount: Call<'checkEarnAmount'> = async (context) => {
  const { input } = context
  const listed = await findProduct(context)
  const owner = await readOwner({ input, served: listed.served })
  const amount = new BigNumber(readAmount(input))
  // Stands before the action is looked at, so the amount of a claim has to be a number, too.
  if (amount.isNaN() || amount.isNegative()) refuse('The amount must be a number')
  const { decimals, symbol } = listed.token.info
  if (input.action === ECheckAmountActionType.CLAIM) return null
  // With 6 decimals, 1.0000001 has 7 places and is refused. Zeros at the end don't count.
  if ((amount.decimalPlaces() ?? 0) > decimals) {
    refuse(listed.words.say('decimals', { symbol, count: decimals }))
  }
  if (input.action === ECheckAmountActionType.UNSTAKING) {
    // For all, the amount from the page is dropped, so that the position on the chain decides.
    await checkWithdrawal({ listed, owner, amount: isForAll(input) ? undefined : amount })
  } else {
    // Whatever is neither a claim nor a withdrawal is checked as a deposit.
    await checkDeposit({ listed, owner, amount })
  }
  return null
}

/** What comes of it. */
export const describeEarnTransaction: Call<'describeEarnTransaction'> = async (
  context,
): Promise<EarnTransactionConfirmation> => {
  const { input } = context
  const listed = await findProduct(context)
  const { earn, product, token, valueOf, currency, words } = listed
  const { say, sayTime } = words
  const { symbol } = token.info
  const amount = new BigNumber(readAmount(input))
  const { rate, wait } = await earn.readTerms(product)
  const inWords = (tokens: BigNumber) =>
    `${formatRoughly(tokens, words)} ${symbol} (${formatValue({ value: valueOf(tokens, product.token), currency, words })})`
  if (input.action === ECheckAmountActionType.UNSTAKING) {
    // The owner matters only where there is a wait, to see whether a return is under way. Without
    // an owner, the full wait is told.
    const owner = wait > 0 ? await findOwner({ input, served: listed.served }) : undefined
    const position = owner ? await earn.readPosition({ product, owner }) : undefined
    // What was asked back before comes at once.
    const isLater = wait > 0 && !position?.return
    const title = isLater ? say('getBackLater', { time: sayTime(wait) }) : say('getBack')
    return { receive: { title: { text: title }, description: { text: inWords(amount) } } }
  }
  if (input.action === ECheckAmountActionType.CLAIM) return {}
  // The rate is in percent a year: 200 tokens at a rate of 5 earn 200 * 5 / 100 = 10.
  return {
    receive: {
      title: { text: say('yearlyEarnings') },
      description: { text: inWords(amount.times(rate).div(100)) },
      tooltip: { type: 'text', data: { title: { text: say('yearlyEarningsNote') } } },
    },
  }
}

/** What the contracts on the test chain need. Nothing can be tried before it was allowed. */
const typicalGas: Record<string, Record<string, number>> = {
  lending: {
    [ECheckAmountActionType.STAKING]: 250_000,
    [ECheckAmountActionType.UNSTAKING]: 300_000,
    [ECheckAmountActionType.CLAIM]: 150_000,
  },
  native: {
    [ECheckAmountActionType.STAKING]: 50_000,
    [ECheckAmountActionType.UNSTAKING]: 30_000,
    [ECheckAmountActionType.CLAIM]: 40_000,
  },
}

/**
 * Multiplies a price per gas by the amount in typicalGas and tells what that is worth. A provider
 * type or action that isn't in the table makes the fee zero instead of failing.
 */
export const estimateEarnFee: Call<'estimateEarnFee'> = async (context) => {
  const { input } = context
  const listed = await findProduct(context)
  const { earn, product, provider, served, tokens, valueOf } = listed
  const owner = await readOwner({ input, served })
  const chain = await served.open()
  const [fees, { rewards }] = await Promise.all([
    chain.estimateFee({ encodedTx: undefined }),
    earn.readPosition({ product, owner }),
  ])
  // Takes the second of the levels that the chain offers. Without EIP-1559 fees the plain gas
  // price at the same place is used, or zero if that is missing as well.
  const level = fees.gasEIP1559?.[1]
  const price = level
    ? new BigNumber(level.baseFeePerGas).plus(level.maxPriorityFeePerGas)
    : new BigNumber(fees.gas?.[1]?.gasPrice ?? 0)
  // The shift turns the fee's unit into the network's coin. With 9 and 18 decimals, a price of 20
  // becomes 0.00000002, and 50,000 gas then cost 0.001.
  const fee = price
    .shiftedBy(served.network.feeMeta.decimals - served.network.decimals)
    .times(typicalGas[provider.type]?.[String(input.action)] ?? 0)
  // A claim's amount is one of the reward.
  const moved = input.action === ECheckAmountActionType.CLAIM ? rewards[0]?.token : product.token
  // A claim without a reward falls back to the price of the product's token.
  return {
    token: { price: tokens.get(moved ?? product.token)?.price },
    feeFiatValue: valueOf(fee, '').toFixed(),
  }
}

export const fetchEarnAllowance: Call<'fetchEarnAllowance'> = async ({ input, chains }) => {
  const { served, exchange } = await openExchange({ input, chains })
  const [token, owner, spender] = await Promise.all([
    readAddress({ chain: served, value: input.tokenAddress }),
    readOwner({ input, served }),
    readAddress({ chain: served, value: input.spenderAddress }),
  ])
  // An address that comes back as nothing is refused while the arguments are put together, so the
  // allowance is read only with both addresses there.
  const { allowance } = await exchange.readAllowance({
    token: token ?? refuse('tokenAddress must be an address'),
    owner,
    spender: spender ?? refuse('spenderAddress must be an address'),
    amount: '0',
  })
  return { allowance }
}
