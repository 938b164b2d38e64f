/*
 * Offers staking of the chain's coin as an earn provider, on top of one contract. Reading a
 * position joins what the contract says now with the account's events, and as a side effect has
 * the keeper pay out earnings that are due. Building a deposit, a withdrawal or a claim sends
 * nothing: it checks the input or the account and gives back the encoded call. A withdrawal takes
 * two such calls, first to ask the stake back and then, after the wait, to fetch it.
 */
import BigNumber from 'bignumber.js'
import { toQuantity } from 'ethers'
import { EEarnProviderEnum } from '@shared/endpoints/serverEnums'
import { EarnRefused } from '../../../Earn'
import type { EarnCall, EarnProvider } from '../../../Earn'
import type { EvmNetwork } from '../../createEvmNetwork'
import type { Keeper } from '../../exchange/createKeeper'
import { parseTokenAmount } from '../../exchange/parseTokenAmount'
import { stakingInterface } from '../earnInterfaces'
import { earnPlaces } from '../earnPlaces'
import { measureGrowth } from '../measureGrowth'
import { openPresent } from '../openPresent'
import { createRewarder } from './createRewarder'
import {
  countRewards,
  listStakeGrowths,
  listStakingMoves,
  readStakingEvents,
  stakingRate,
  toCoins,
} from './readStaking'

/** Seconds from asking for a stake to having it. */
const wait = 120

const call = (name: string, values: unknown[] = [], value = 0n): EarnCall => ({
  to: earnPlaces.staking,
  data: stakingInterface.encodeFunctionData(name, values),
  value: toQuantity(value),
})

/** One stakes coins. They come back whole, some time after they were asked back. */
export const createStaking = ({ network, keeper }: { network: EvmNetwork; keeper: Keeper }): EarnProvider => {
  const { node } = network
  // One for the provider's whole life: it remembers payments that are still on their way, and a
  // new one for each request would pay them twice.
  const reward = createRewarder({ keeper })

  const readAccount = async (owner: string) => {
    const present = await openPresent(node)
    const [info] = await present.ask({
      to: earnPlaces.staking,
      functions: stakingInterface,
      name: 'getDepositInfo',
      values: [owner],
    })
    return {
      now: present.now,
      stake: BigInt(info.stake),
      deposit: BigInt(info.deposit),
      freeFrom: Number(info.freeFrom),
    }
  }

  const refuse = (): never => {
    throw new EarnRefused({ reason: 'signature' })
  }

  return {
    products: [{ provider: EEarnProviderEnum.TestStaking, token: '' }],
    findLeave: () => undefined,
    describeLeave: async () => refuse(),
    readTerms: async () => ({
      total: toCoins(await node.getBalance(earnPlaces.staking)),
      rate: stakingRate,
      wait,
    }),
    // It has never been another one.
    readRates: async () => {
      // The rate is constant, so two points draw the whole line: the time of block 1 and now.
      const [first, { now }] = await Promise.all([node.getBlock(1), openPresent(node)])
      return [first?.timestamp ?? now, now].map((time) => ({ time, rate: stakingRate }))
    },

    readPosition: async ({ owner }) => {
      const [{ now, stake, freeFrom }, events] = await Promise.all([
        readAccount(owner),
        readStakingEvents({ node, owner }),
      ])
      const growth = measureGrowth({ growths: listStakeGrowths({ events, now }), now })
      // From the same events, so that no payment counts twice or not at all.
      const { paid, left } = countRewards(events)
      // A stake is paid for at most once a minute, and at once when it was asked back.
      const lastTime =
        events.findLast(({ name }) => name === 'Deposited' || name === 'StakeLocked')?.time ?? now
      // While a stake runs, a last payment or deposit 40 seconds ago means no new payment yet, and
      // 60 seconds means one. Without any such event `lastTime` is `now`, which gives 0.
      if (freeFrom > 0 || stake === 0n || now - lastTime >= 60) {
        reward({ owner, earned: growth.earned, paid })
      }
      return {
        amount: toCoins(stake),
        ...growth,
        unpaid: BigNumber.max(0, growth.earned.minus(paid)),
        rewards: [{ token: '', amount: left }],
        ...(freeFrom > 0 && { return: { from: freeFrom, now } }),
      }
    },
    listMoves: async ({ owner }) => listStakingMoves(await readStakingEvents({ node, owner })),

    buildDeposit: async ({ amount: text }) => {
      const amount = parseTokenAmount({ text, decimals: 18 })
      if (amount === 0n) throw new EarnRefused({ reason: 'nothing' })
      // The coins travel as the call's value; the argument is the delay in seconds.
      return call('addStake', [wait], amount)
    },

    buildWithdrawal: async ({ owner, amount }) => {
      const { now, stake, freeFrom } = await readAccount(owner)
      if (stake === 0n) throw new EarnRefused({ reason: 'nothing' })
      if (amount !== 'all' && parseTokenAmount({ text: amount, decimals: 18 }) !== stake) {
        throw new EarnRefused({ reason: 'whole' })
      }
      // Zero means that it wasn't asked back yet. With `freeFrom` at 1120, a call at 1100 is
      // refused with 20 seconds left, and at 1120 the stake can be fetched.
      if (freeFrom === 0) return call('unlockStake')
      if (freeFrom > now) throw new EarnRefused({ reason: 'tooEarly', left: freeFrom - now })
      return call('withdrawStake', [owner])
    },

    buildClaim: async ({ owner }) => {
      // Takes the whole deposit as the contract holds it now, not as the events add up.
      const { deposit } = await readAccount(owner)
      if (deposit === 0n) throw new EarnRefused({ reason: 'nothing' })
      return call('withdrawTo', [owner, deposit])
    },
  }
}
