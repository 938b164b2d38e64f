/*
 * Turns a request to deposit, withdraw or claim into a transaction with a fresh order id, and
 * prepares the message an owner signs in place of an approval. The three builders differ only in
 * the chain call they make: a shared wrapper finds the product, reads the owner and rewords
 * refusals around them. The sign request follows the same order by hand, as it returns a message
 * and no order.
 */
import { randomUUID } from 'node:crypto'
import { ECheckAmountActionType } from '@shared/endpoints/serverEnums'
import type { EarnBuildResult } from '@shared/types/earn'
import type { EarnCall } from '../../chains/Earn'
import type { Call, CallContext } from '../Service'
import { refuse } from '../wallet/readInput'
import { explainRefusal } from './explainRefusal'
import { findProduct } from './findProducts'
import type { ListedProduct } from './findProducts'
import { readOwner } from './readOwner'

/**
 * Anything but a non-empty text counts as absent, so an empty signature field reaches the chain
 * code as undefined.
 */
const readText = (value: unknown): string | undefined =>
  typeof value === 'string' && value !== '' ? value : undefined

/** The decimal text of what is moved. */
export const readAmount = ({ amount }: Record<string, unknown>): string =>
  amount === undefined || amount === '' ? refuse('The amount is missing') : String(amount)

/**
 * Takes both the boolean true and the text 'true'; a 1 or 'TRUE' doesn't count.
 */
export const isForAll = ({ withdrawAll }: Record<string, unknown>): boolean => String(withdrawAll) === 'true'

/**
 * The product has to be found first, since reading the owner needs its served network. The amount
 * is read inside run, so its refusal passes through explainRefusal too.
 */
const build =
  (
    run: (params: {
      listed: ListedProduct
      owner: string
      input: Record<string, unknown>
    }) => Promise<EarnCall>,
  ) =>
  async (context: CallContext): Promise<EarnBuildResult> => {
    const { input } = context
    const listed = await findProduct(context)
    const owner = await readOwner({ input, served: listed.served })
    const tx = await explainRefusal({ listed, run: () => run({ listed, owner, input }) })
    return { tx, orderId: randomUUID() }
  }

export const buildEarnStake: Call<'buildEarnStake'> = build(({ listed: { earn, product }, owner, input }) =>
  earn.buildDeposit({
    product,
    owner,
    amount: readAmount(input),
    signature: readText(input.permitSignature),
  }),
)

export const buildEarnUnstake: Call<'buildEarnUnstake'> = build(
  ({ listed: { earn, product }, owner, input }) =>
    earn.buildWithdrawal({
      product,
      owner,
      amount: isForAll(input) ? 'all' : readAmount(input),
      signature: readText(input.permitSignature),
    }),
)

/** Who names no reward means the only one. */
export const buildEarnClaim: Call<'buildEarnClaim'> = build(
  async ({ listed: { earn, product }, owner, input }) => {
    const { rewards } = await earn.readPosition({ product, owner })
    // An empty address also falls back to the first reward of the position, hence || and not ??.
    const token = input.rewardTokenAddress || rewards[0]?.token
    return earn.buildClaim({ product, owner, token: String(token).toLowerCase() })
  },
)

export const fetchEarnSignRequest: Call<'fetchEarnSignRequest'> = async (context) => {
  const { input } = context
  const listed = await findProduct(context)
  const { earn, product, served } = listed
  const owner = await readOwner({ input, served })
  // Whatever isn't UNSTAKING is taken for a deposit, also a missing action.
  const action = input.action === ECheckAmountActionType.UNSTAKING ? 'withdrawal' : 'deposit'
  const amount = isForAll(input) ? 'all' : readAmount(input)
  return explainRefusal({ listed, run: () => earn.describeLeave({ product, owner, action, amount }) })
}
