/*
 * Offers the pool's reserves as products and builds the calls with which an owner deposits,
 * withdraws and claims. Tokens go straight to the pool, while the chain's coin goes through the
 * gateway. A build first parses the amount, then checks balances and permission where they matter,
 * and refuses with a reason before any call is made. For a permit, describeLeave gives what is to
 * be signed, and the signature then comes back with the build, which must have the same product
 * and amount.
 */
import { MaxUint256, toQuantity } from 'ethers'
import type { Interface } from 'ethers'
import { EApproveType, EEarnProviderEnum } from '@shared/endpoints/serverEnums'
import { EarnRefused } from '../../../Earn'
import type { EarnAction, EarnAmount, EarnCall, EarnLeave, EarnProduct, EarnProvider } from '../../../Earn'
import type { EvmNetwork } from '../../createEvmNetwork'
import { parseTokenAmount } from '../../exchange/parseTokenAmount'
import { places } from '../../exchange/places'
import { coinGatewayInterface, poolInterface, receiptInterface, rewardsInterface } from '../earnInterfaces'
import { earnPlaces } from '../earnPlaces'
import { openPresent } from '../openPresent'
import type { Present } from '../openPresent'
import { reserves } from '../reserves'
import type { Reserve } from '../reserves'
import { describePermit, readPermit } from './permits'
import {
  listLendingMoves,
  readFree,
  readLendingPosition,
  readLendingRates,
  readLendingTerms,
} from './readLending'

const { pool, coinGateway, rewards } = earnPlaces

/**
 * The pool knows the wrapped coin, but one deposits the coin itself. So its address is left out
 * here, and findReserve puts it back.
 */
const products = reserves.map(({ token }): EarnProduct => ({
  provider: EEarnProviderEnum.TestLending,
  token: token === places.wrappedCoin ? '' : token,
  vault: pool,
}))

const findReserve = ({ token }: EarnProduct): Reserve => {
  const reserve = reserves.find((one) => one.token === (token || places.wrappedCoin))
  if (!reserve) throw new Error(`The pool doesn't take ${token}`)
  return reserve
}

/** The pool takes tokens, and the gateway the receipts of who wants coins back. */
const findLeave = ({
  product,
  action,
}: {
  product: EarnProduct
  action: EarnAction
}): EarnLeave | undefined => {
  const { token } = product
  const isDeposit = action === 'deposit'
  // The euro can be allowed with a signature; other tokens need an approval that is sent before
  // the deposit.
  if (token && isDeposit) {
    return { type: token === places.euro ? EApproveType.Permit : EApproveType.Legacy, spender: pool, token }
  }
  // A token's withdrawal is called on the pool by the owner, and a deposit of coins carries them
  // along, so neither needs a leave.
  if (token || isDeposit) return undefined
  return { type: EApproveType.Permit, spender: coinGateway, token: findReserve(product).receipt }
}

const call = (to: string, functions: Interface, name: string, values: unknown[], value = 0n): EarnCall => ({
  to,
  data: functions.encodeFunctionData(name, values),
  value: toQuantity(value),
})

/** One lends to a pool, which pays interest and gold. */
export const createLending = ({ network }: { network: EvmNetwork }): EarnProvider => {
  const { node, chainId } = network

  // Gives the values to append for a signed permit, or undefined when the allowance on the chain
  // is enough. With a signature the allowance isn't looked at.
  const readPermission = async ({
    leave: { token, spender },
    amount,
    owner,
    signature,
    present,
  }: {
    leave: EarnLeave
    amount: bigint
    /**
     * Must be in lower case when there is a signature, since readPermit compares it with the
     * signer in lower case.
     */
    owner: string
    signature?: string
    present: Present
  }) => {
    if (signature)
      return readPermit({ permit: { token, owner, spender, amount }, present, chainId, signature })
    const [allowance] = await present.ask({
      to: token,
      functions: receiptInterface,
      name: 'allowance',
      values: [owner, spender],
    })
    if (allowance < amount) throw new EarnRefused({ reason: 'notAllowed' })
    return undefined
  }

  // "all" becomes the largest uint256 and not the balance, so it also covers interest that comes
  // until the call is carried out. Comparisons with a balance must look at the text first.
  const parse = (product: EarnProduct, amount: EarnAmount): bigint => {
    if (amount === 'all') return MaxUint256
    const parsed = parseTokenAmount({ text: amount, decimals: findReserve(product).decimals })
    if (parsed === 0n) throw new EarnRefused({ reason: 'nothing' })
    return parsed
  }

  return {
    products,
    findLeave,
    readTerms: (product) => readLendingTerms({ node, reserve: findReserve(product) }),
    readRates: (product) => readLendingRates({ node, reserve: findReserve(product) }),
    readPosition: ({ product, owner }) => readLendingPosition({ node, reserve: findReserve(product), owner }),
    listMoves: ({ product, owner }) =>
      listLendingMoves({ node, reserve: findReserve(product), owner, token: product.token }),

    describeLeave: async ({ product, owner, action, amount }) => {
      const leave = findLeave({ product, action })
      // Refuses where no leave is needed, and also where it takes an approval instead of a
      // signature.
      if (leave?.type !== EApproveType.Permit) throw new EarnRefused({ reason: 'signature' })
      const permit = { token: leave.token, owner, spender: leave.spender, amount: parse(product, amount) }
      return describePermit({ permit, present: await openPresent(node), chainId })
    },

    buildDeposit: async ({ product, owner, amount: text, signature }) => {
      const amount = parse(product, text)
      const leave = findLeave({ product, action: 'deposit' })
      // Without a leave this is a deposit of coins, so the amount goes as the call's value.
      if (!leave) return call(coinGateway, coinGatewayInterface, 'depositETH', [pool, owner, 0], amount)
      const present = await openPresent(node)
      const permit = await readPermission({ leave, amount, owner, signature, present })
      const values = [product.token, amount, owner, 0]
      return permit
        ? call(pool, poolInterface, 'supplyWithPermit', [...values, ...permit])
        : call(pool, poolInterface, 'supply', values)
    },

    buildWithdrawal: async ({ product, owner, amount: text, signature }) => {
      const amount = parse(product, text)
      const present = await openPresent(node)
      const reserve = findReserve(product)
      // Both are asked of the same present, so the balance and what is free belong to one moment.
      const [[balance], free] = await Promise.all([
        present.ask({ to: reserve.receipt, functions: receiptInterface, name: 'balanceOf', values: [owner] }),
        readFree({ present, reserve }),
      ])
      if (balance === 0n) throw new EarnRefused({ reason: 'nothing' })
      if (text !== 'all' && amount > balance) throw new EarnRefused({ reason: 'tooMuch' })
      // The largest uint256 would exceed whatever is free, so for "all" the balance is compared
      // instead. The call still gets the amount as parsed.
      const wanted = text === 'all' ? balance : amount
      // What is free is a decimal number and is brought back to units: 1.5 with 6 decimals is
      // compared as 1500000.
      if (free.shiftedBy(reserve.decimals).lt(wanted.toString())) {
        throw new EarnRefused({ reason: 'lentOut', free })
      }
      const leave = findLeave({ product, action: 'withdrawal' })
      if (!leave) return call(pool, poolInterface, 'withdraw', [product.token, amount, owner])
      // Who signed for all may take all: with what it earns until then, that is more than there is now.
      const needed = signature || text !== 'all' ? amount : (balance * 101n) / 100n
      // Unsigned, "all" with a balance of 1000 units needs an allowance of 1010. A signed one must
      // match the amount that describeLeave put into the message, so it isn't cut down to the
      // balance.
      const permit = await readPermission({ leave, amount: needed, owner, signature, present })
      return permit
        ? call(coinGateway, coinGatewayInterface, 'withdrawETHWithPermit', [pool, amount, owner, ...permit])
        : call(coinGateway, coinGatewayInterface, 'withdrawETH', [pool, amount, owner])
    },

    buildClaim: async ({ product, owner, token }) => {
      const { receipt } = findReserve(product)
      const { rewards: claimable } = await readLendingPosition({ node, reserve: findReserve(product), owner })
      // The token must be written just as the position has it, and something must have been
      // earned, or the claim is refused.
      if (!claimable.some((reward) => reward.token === token && reward.amount.gt(0))) {
        throw new EarnRefused({ reason: 'nothing' })
      }
      // Names this product's receipt alone, so rewards of other reserves stay where they are.
      return call(rewards, rewardsInterface, 'claimRewards', [[receipt], MaxUint256, owner, token])
    },
  }
}
