/*
 * Answers the calls about what an account has in earn products, what it can claim or take back,
 * and what it did before. Calls about one product go through findProduct and readOwner, which
 * refuse a request that doesn't fit; the overview and the list of positions go through
 * readPositions, which passes over products where the request names no owner. The position read
 * from the chain is then valued by measurePosition or valueOf and worded by the describe
 * functions. Times from the chain are in seconds and leave here in milliseconds.
 */
import BigNumber from 'bignumber.js'
import type { EarnHistoryEntry, EarnInvestmentAsset, EarnRewardEntry } from '@shared/types/earn'
import type { EarnMove, EarnPosition } from '../../chains/Earn'
import type { Call, CallContext } from '../Service'
import { stakeTagOf } from './describeManagePage'
import { findProduct, findProducts } from './findProducts'
import type { ListedProduct } from './findProducts'
import { formatTokens, formatValue } from './format'
import { measurePosition } from './measurePosition'
import { findOwner, readOwner } from './readOwner'

type Held = { listed: ListedProduct; position: EarnPosition }

/** What the account has in each of the products that the request names. */
const readPositions = async (context: CallContext): Promise<Held[]> => {
  const products = await findProducts(context)
  const held = products.map(async (listed): Promise<Held[]> => {
    // findOwner and not readOwner: a chain for which the request names no address is skipped
    // instead of failing the whole answer.
    const owner = await findOwner({ input: context.input, served: listed.served })
    if (!owner) return []
    return [{ listed, position: await listed.earn.readPosition({ product: listed.product, owner }) }]
  })
  return (await Promise.all(held)).flat()
}

export const fetchEarnOverview: Call<'fetchEarnOverview'> = async (context) => {
  const held = await readPositions(context)
  // Keeps the order of held, since canClaim looks up each position's total by its index. The sums
  // below start from 0, so an account without positions gets 0.
  const sums = held.map(measurePosition)
  return {
    totalFiatValue: BigNumber.sum(0, ...sums.map(({ total }) => total)).toFixed(),
    earnings24h: BigNumber.sum(0, ...sums.map(({ earnings24h }) => earnings24h)).toFixed(),
    canClaim: held.some(
      ({ position }, at) => sums[at]?.total.gt(0) && position.rewards.some(({ amount }) => amount.gt(0)),
    ),
  }
}

/** What can be claimed, each with its button. */
export const describeRewards = ({
  listed: { tokens, valueOf, currency, words },
  position: { rewards },
}: Held): EarnRewardEntry[] =>
  rewards.flatMap(({ token: contract, amount }) => {
    // A reward whose token isn't among the chain's earn tokens can't be named, so it gets no
    // entry.
    const token = tokens.get(contract)
    if (!token) return []
    return [
      {
        token,
        title: { text: `${formatTokens(amount, words)} ${token.info.symbol}` },
        description: { text: formatValue({ value: valueOf(amount, contract), currency, words }) },
        button: {
          type: 'claim',
          text: { text: words.say('claim') },
          disabled: amount.isZero(),
          data: { balance: amount.toFixed() },
        },
      },
    ]
  })

/** Of money that was asked back. */
export const describeReturn = ({
  listed: {
    token: {
      info: { symbol },
    },
    words: { say, sayTime },
  },
  position: { return: coming },
}: Held): string | undefined => {
  if (!coming) return undefined
  // Both times come from the position, so the server's own clock plays no part. With from at 1080
  // and now at 1000, 80 seconds are left; at 0 or below it is ready.
  const left = coming.from - coming.now
  return left > 0 ? say('tooEarly', { symbol, time: sayTime(left) }) : say('readyNow', { symbol })
}

/**
 * Words one position for the page. describeRewards also returns rewards of zero, with their button
 * disabled; here those are filtered out again.
 */
const describeAsset = (held: Held): EarnInvestmentAsset => {
  const { listed, position } = held
  const { token, product, valueOf, currency, words } = listed
  const { symbol } = token.info
  const inWords = (amount: BigNumber) => ({
    title: { text: `${formatTokens(amount, words)} ${symbol}` },
    description: { text: formatValue({ value: valueOf(amount, product.token), currency, words }) },
  })
  // Undefined when nothing was asked back, which leaves assetsStatus empty.
  const coming = describeReturn(held)
  return {
    token,
    deposit: inWords(position.amount),
    earnings24h: inWords(position.earnedInDay),
    totalReward: inWords(position.earned),
    assetsStatus: coming === undefined ? [] : [{ title: { text: coming } }],
    rewardAssets: describeRewards(held).filter(({ button }) => !button?.disabled),
    stakeTag: stakeTagOf(listed),
  }
}

export const fetchEarnInvestment: Call<'fetchEarnInvestment'> = async (context) => {
  const listed = await findProduct(context)
  // An address is required here, unlike in the overview: readOwner refuses the request without
  // one.
  const owner = await readOwner({ input: context.input, served: listed.served })
  const position = await listed.earn.readPosition({ product: listed.product, owner })
  // The total includes unpaid earnings and rewards, so it can be more than the deposit shown in
  // the asset.
  const { total, earnings24h } = measurePosition({ listed, position })
  return {
    totalFiatValue: total.toFixed(),
    earnings24hFiatValue: earnings24h.toFixed(),
    protocol: listed.protocol,
    network: listed.network,
    assets: [describeAsset({ listed, position })],
    rewardNum: Object.fromEntries(
      position.rewards
        .filter(({ amount }) => amount.gt(0))
        .map(({ token, amount }) => [
          listed.tokens.get(token)?.info.symbol ?? token,
          { claimableNow: amount.toFixed() },
        ]),
    ),
  }
}

/** Nobody gives anything away here. */
export const fetchEarnAirdrops: Call<'fetchEarnAirdrops'> = async (context) => {
  // The product is still looked up, so an unknown one gives a 404 and not an empty list.
  const { protocol, network } = await findProduct(context)
  return { protocol, network, assets: [] }
}

const statusOf = ({ return: coming }: EarnPosition) => {
  if (!coming) return 'active'
  // The same limit as in describeReturn: once now reaches from, the money is claimable.
  return coming.from > coming.now ? 'withdraw_requested' : 'claimable'
}

export const fetchEarnPositions: Call<'fetchEarnPositions'> = async (context) => {
  const held = await readPositions(context)
  // Only positions with an amount are listed. One that has nothing left but rewards is missing
  // here, though it still counts in the overview.
  const items = held
    .filter(({ position }) => position.amount.gt(0))
    .map(async ({ listed: { earn, product, served, valueOf }, position }) => {
      const owner = await readOwner({ input: context.input, served })
      // The moves are read just for the txId, that of the first deposit in the list; without a
      // deposit it is empty.
      const moves = await earn.listMoves({ product, owner })
      const { amount, return: coming } = position
      return {
        txId: moves.find(({ kind }) => kind === 'deposit')?.txId ?? '',
        status: statusOf(position),
        amount: amount.toFixed(),
        fiatValue: valueOf(amount, product.token).toFixed(),
        lockBlocks: 0,
        isOverflow: false,
        ...(coming && { endTime: coming.from * 1000 }),
      }
    })
  return Promise.all(items)
}

/** The rewards of the product. */
export const fetchEarnClaimable: Call<'fetchEarnClaimable'> = async (context) => {
  const listed = await findProduct(context)
  const owner = await readOwner({ input: context.input, served: listed.served })
  const { rewards } = await listed.earn.readPosition({ product: listed.product, owner })
  // Rewards of zero give no item. The token of the answer still comes from the first reward,
  // whatever its amount, and is the product's own where that lookup finds nothing.
  const earned = rewards.filter(({ amount }) => amount.gt(0))
  return {
    token: listed.tokens.get(rewards[0]?.token ?? '') ?? listed.token,
    network: listed.network,
    items: earned.map(({ token, amount }) => ({
      id: token || 'coin',
      amount: amount.toFixed(),
      fiatValue: listed.valueOf(amount, token).toFixed(),
      isPending: false,
    })),
  }
}

/** What was asked back. */
export const fetchEarnWithdrawable: Call<'fetchEarnWithdrawable'> = async (context) => {
  const listed = await findProduct(context)
  const { earn, product, served, token, network, valueOf } = listed
  const owner = await readOwner({ input: context.input, served })
  const { amount, return: coming } = await earn.readPosition({ product, owner })
  // Stays undefined when nothing was asked back, and the list is then empty. Otherwise there is
  // one item for the position's whole amount, pending until the time in from.
  const item = coming && {
    id: 'stake',
    amount: amount.toFixed(),
    fiatValue: valueOf(amount, product.token).toFixed(),
    isPending: coming.from > coming.now,
    endTime: coming.from * 1000,
  }
  return { token, network, items: item ? [item] : [] }
}

/** As the wallet knows them. */
const typeOf = { deposit: 'stake', askBack: 'redeem', withdrawal: 'withdraw', claim: 'claim' } as const

/**
 * Translates a move of the chain into an entry of the wallet's history. An askBack gets no
 * direction, as it only asks for the money; the withdrawal is what counts as received.
 */
const describeMove = ({
  listed: { tokens, network },
  move: { txId, kind, token, amount, time },
}: {
  listed: ListedProduct
  move: EarnMove
}): EarnHistoryEntry => ({
  txHash: txId,
  type: typeOf[kind],
  amount: amount.toFixed(),
  token: tokens.get(token),
  ...(kind !== 'askBack' && { direction: kind === 'deposit' ? 'send' : 'receive' }),
  timestamp: time * 1000,
  networkId: network.networkId,
})

export const fetchEarnHistory: Call<'fetchEarnHistory'> = async (context) => {
  const { type } = context.input
  const products = await findProducts(context)
  const entries = products.map(async (listed) => {
    // Each product found needs a valid address on its chain, or the whole request is refused.
    const owner = await readOwner({ input: context.input, served: listed.served })
    const moves = await listed.earn.listMoves({ product: listed.product, owner })
    return moves.map((move) => describeMove({ listed, move }))
  })
  // Filtered after describeMove, so type has to be one of the wallet's names, such as redeem and
  // not askBack. The moves of all products are then merged, newest first.
  const list = (await Promise.all(entries)).flat().filter((entry) => !type || entry.type === type)
  return { list: list.toSorted((a, b) => b.timestamp - a.timestamp) }
}
