/*
 * Reads from the chain what the lending pool offers and what an account has in it. Terms and
 * positions are asked through openPresent, so they include interest up to now, while rates and
 * moves come from past events. A position joins both: events tell the interest counted so far, and
 * the present adds what came since the last count. Amounts leave here as decimal numbers, and
 * events are ordered by their place.
 */
import BigNumber from 'bignumber.js'
import { zeroPadValue } from 'ethers'
import type { JsonRpcProvider } from 'ethers'
import type { EarnMove, EarnPosition, EarnTerms } from '../../../Earn'
import { decimalsOf } from '../../exchange/tokens'
import { places } from '../../exchange/places'
import { poolInterface, receiptInterface, rewardsInterface } from '../earnInterfaces'
import { earnPlaces } from '../earnPlaces'
import { measureGrowth } from '../measureGrowth'
import { openPresent } from '../openPresent'
import type { Present } from '../openPresent'
import { readEvents } from '../readEvents'
import type { EarnEvent } from '../readEvents'
import type { Reserve } from '../reserves'

/**
 * Turns a reward per second into one per year, of 365 days.
 */
const year = 365 * 86_400

/**
 * 1500000 units with 6 decimals become 1.5. It goes through text, as BigNumber is given no bigint
 * here.
 */
const toAmount = (amount: bigint, decimals: number) => new BigNumber(amount.toString()).shiftedBy(-decimals)

/** The pool has its rates with 27 decimals. */
const toPercent = (rate: bigint) => toAmount(rate, 25)

/**
 * For functions that answer with one number, which is taken out of the decoded list.
 */
const askReceipt = ({
  present,
  reserve: { receipt },
  name,
  values = [],
}: {
  present: Present
  reserve: Reserve
  name: string
  values?: string[]
}): Promise<bigint> =>
  present.ask({ to: receipt, functions: receiptInterface, name, values }).then(([answer]) => BigInt(answer))

/** What the pool has of a token, beside what it has lent out. */
export const readFree = async ({
  present,
  reserve: { token, receipt, decimals },
}: {
  present: Present
  reserve: Reserve
}): Promise<BigNumber> => {
  // The pool's tokens lie at the receipt's address, so it is that contract's balance that counts.
  const [free] = await present.ask({
    to: token,
    functions: receiptInterface,
    name: 'balanceOf',
    values: [receipt],
  })
  return toAmount(BigInt(free), decimals)
}

export const readLendingTerms = async ({
  node,
  reserve,
}: {
  node: JsonRpcProvider
  reserve: Reserve
}): Promise<EarnTerms> => {
  const present = await openPresent(node)
  // The reserve's data come as one tuple inside the result, hence the extra brackets; the rewards'
  // data are read from the result directly.
  const [total, free, [{ liquidityRate }], { perSecond }] = await Promise.all([
    askReceipt({ present, reserve, name: 'totalSupply' }),
    readFree({ present, reserve }),
    present.ask({
      to: earnPlaces.pool,
      functions: poolInterface,
      name: 'getReserveData',
      values: [reserve.token],
    }),
    present.ask({
      to: earnPlaces.rewards,
      functions: rewardsInterface,
      name: 'getRewardsData',
      values: [reserve.receipt, places.gold],
    }),
  ])
  // A rate of 0.063 with 27 decimals is given as 6.3 percent. Gold of 0.00002 a second makes
  // 630.72 a year.
  return {
    total: toAmount(total, reserve.decimals),
    rate: toPercent(liquidityRate),
    extra: { token: places.gold, amount: toAmount(perSecond, decimalsOf(places.gold)).times(year) },
    wait: 0,
    free,
  }
}

/** Whenever somebody lent, borrowed or paid back. */
export const readLendingRates = async ({
  node,
  reserve: { token },
}: {
  node: JsonRpcProvider
  reserve: Reserve
}): Promise<{ time: number; rate: BigNumber }[]> => {
  const events = await readEvents({
    node,
    contract: earnPlaces.pool,
    events: poolInterface,
    names: ['ReserveDataUpdated'],
    topics: [zeroPadValue(token, 32)],
  })
  // Of one second the last one counts. Before the first loan there was nothing to earn.
  const rates = new Map(events.map(({ time, args }) => [time, toPercent(args.liquidityRate)]))
  // The map keeps a second where it first came up, even when a later event replaces its rate, so
  // the order of the events is kept.
  return [...rates].filter(([, rate]) => rate.gt(0)).map(([time, rate]) => ({ time, rate }))
}

/** What changed an account's receipts, with the interest that each time was counted. */
const readChanges = async ({
  node,
  reserve: { receipt },
  owner,
}: {
  node: JsonRpcProvider
  reserve: Reserve
  owner: string
}) => {
  // Indexed addresses are 32 bytes long in a topic, filled up with zeros on the left.
  const account = zeroPadValue(owner, 32)
  const read = (names: string[], topics: (string | null)[]) =>
    readEvents({ node, contract: receipt, events: receiptInterface, names, topics })
  // It takes two reads, because the account is the first topic of Burn and Transfer but the second
  // of Mint. Only transfers away from the account are found this way.
  const changes = await Promise.all([read(['Burn', 'Transfer'], [account]), read(['Mint'], [null, account])])
  // The two lists are each in their own order, and readLendingPosition needs every count right
  // after the one before it.
  return changes.flat().toSorted((a, b) => a.place - b.place)
}

export const readLendingPosition = async ({
  node,
  reserve,
  owner,
}: {
  node: JsonRpcProvider
  reserve: Reserve
  owner: string
}): Promise<EarnPosition> => {
  const [present, changes] = await Promise.all([openPresent(node), readChanges({ node, reserve, owner })])
  const [balance, scaled, index, [gold]] = await Promise.all([
    askReceipt({ present, reserve, name: 'balanceOf', values: [owner] }),
    askReceipt({ present, reserve, name: 'scaledBalanceOf', values: [owner] }),
    askReceipt({ present, reserve, name: 'getPreviousIndex', values: [owner] }),
    present.ask({
      to: earnPlaces.rewards,
      functions: rewardsInterface,
      name: 'getUserRewards',
      values: [[reserve.receipt], owner, places.gold],
    }),
  ])
  const { now } = present
  // Transfers have no interest among their arguments, so they must go before it is read.
  const counted = changes
    .filter(({ name }) => name !== 'Transfer')
    .map(({ time, args }) => ({ time, interest: BigInt(args.interest) }))
  // The scaled balance times the index of the last count is the balance at that time. With 1000
  // scaled and an index of 1.1, that was 1100; a balance of 1105 now means that 5 came since.
  const sinceThen = balance - (scaled * index) / 10n ** 27n
  // Each interest is spread from the count before it to its own. The first has none before it, so
  // it starts and ends at once: measureGrowth adds it to the total but not to the last day.
  // Rounding may bring the newest below zero, which counts as nothing.
  const growths = [...counted, { time: now, interest: sinceThen > 0n ? sinceThen : 0n }].map(
    ({ time, interest }, place) => ({
      from: counted[place - 1]?.time ?? time,
      to: time,
      amount: toAmount(interest, reserve.decimals),
    }),
  )
  return {
    amount: toAmount(balance, reserve.decimals),
    ...measureGrowth({ growths, now }),
    rewards: [{ token: places.gold, amount: toAmount(gold, decimalsOf(places.gold)) }],
  }
}

/** What an account got of receipts, or gave. Interest is counted each time, and isn't moved. */
const readChange = ({ name, args }: Pick<EarnEvent, 'name' | 'args'>): bigint => {
  // Interest is part of the amount: 103 with 3 of interest is a deposit of 100. The result can be
  // negative: 2 with 5 of interest gives -3, which is listed as a withdrawal.
  if (name === 'Mint') return BigInt(args.amount - args.interest)
  // Here interest was taken off the amount: 47 burnt with 3 of interest is a withdrawal of 50.
  if (name === 'Burn') return -BigInt(args.amount + args.interest)
  // Who gets coins back hands the receipts to the gateway.
  return args.to.toLowerCase() === earnPlaces.coinGateway ? -BigInt(args.amount) : 0n
}

/** The newest first. */
export const listLendingMoves = async ({
  node,
  reserve,
  owner,
  token,
}: {
  node: JsonRpcProvider
  reserve: Reserve
  owner: string
  /** What the account deposited, where that isn't the pool's own token. */
  token: string
}): Promise<EarnMove[]> => {
  const account = zeroPadValue(owner, 32)
  const readRewards = (name: string, topics: (string | null)[]) =>
    readEvents({ node, contract: earnPlaces.rewards, events: rewardsInterface, names: [name], topics })
  // Accruals are narrowed to this receipt and this account, for whatever reward.
  const [changes, claims, accruals] = await Promise.all([
    readChanges({ node, reserve, owner }),
    readRewards('RewardsClaimed', [account]),
    readRewards('Accrued', [zeroPadValue(reserve.receipt, 32), null, account]),
  ])
  // A claim doesn't say for which receipts it was, but they were brought up to date in the same transaction.
  const ownClaims = claims.filter(({ txId }) => accruals.some((accrual) => accrual.txId === txId))
  return [...changes, ...ownClaims]
    .toSorted((a, b) => b.place - a.place)
    .flatMap(({ name, args, txId, time }): EarnMove[] => {
      if (name === 'RewardsClaimed') {
        // Ethers decodes addresses with mixed case, while the places used here are in lower case.
        const reward = args.reward.toLowerCase()
        return [
          { txId, kind: 'claim', token: reward, amount: toAmount(args.amount, decimalsOf(reward)), time },
        ]
      }
      const change = readChange({ name, args })
      // Drops transfers that didn't go to the gateway, such as the one that goes with a burn,
      // which would otherwise count twice.
      if (change === 0n) return []
      const amount = toAmount(change, reserve.decimals).abs()
      return [{ txId, kind: change > 0n ? 'deposit' : 'withdrawal', token, amount, time }]
    })
}
