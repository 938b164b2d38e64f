/*
 * Finds a short label for a call by its contract and the first four bytes of its data. The table
 * is turned into a map once, when the module loads, and lookups read only that.
 */
import type { Interface } from 'ethers'
import { coinGatewayInterface, poolInterface, rewardsInterface, stakingInterface } from './earnInterfaces'
import { earnPlaces } from './earnPlaces'

const { pool, coinGateway, rewards, staking } = earnPlaces

/**
 * Borrowing and repaying aren't listed, so they get no label.
 */
const names: [place: string, functions: Interface, name: string, label: string][] = [
  [pool, poolInterface, 'supply', 'Deposit'],
  [pool, poolInterface, 'supplyWithPermit', 'Deposit'],
  [pool, poolInterface, 'withdraw', 'Withdraw'],
  [coinGateway, coinGatewayInterface, 'depositETH', 'Deposit'],
  [coinGateway, coinGatewayInterface, 'withdrawETH', 'Withdraw'],
  [coinGateway, coinGatewayInterface, 'withdrawETHWithPermit', 'Withdraw'],
  [rewards, rewardsInterface, 'claimRewards', 'Claim'],
  [staking, stakingInterface, 'addStake', 'Deposit'],
  [staking, stakingInterface, 'unlockStake', 'Request withdrawal'],
  [staking, stakingInterface, 'withdrawStake', 'Withdraw'],
  [staking, stakingInterface, 'withdrawTo', 'Claim'],
]

/**
 * A selector is 10 characters long with its 0x, just what the lookup cuts from the data. Addresses
 * are compared as text, so they must come in lower case.
 */
const labels = new Map(
  names.map(([place, functions, name, label]) => [
    `${place} ${functions.getFunction(name)?.selector}`,
    label,
  ]),
)

/** What a call does that lends, stakes or takes back; nothing for others. */
export const nameEarnCall = ({ to, data }: { to: string; data: string }): string | undefined =>
  labels.get(`${to} ${data.slice(0, 10)}`)
