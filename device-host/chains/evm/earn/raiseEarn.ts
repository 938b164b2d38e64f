/*
 * Raises the contracts in which one earns, in two stages: first the directory, rights, prices and
 * pool, then the reserves, rewards, gateway and staking. Each stage puts some code in place
 * directly and has the keeper send the remaining steps in order. A step may name the contract it
 * leaves, and raiseEarn looks for these to find where an earlier run stopped. The tokens of the
 * exchange must exist before, and the keeper must have dollars to lend.
 */
import { MaxUint256, dataSlice, parseUnits } from 'ethers'
import type { Interface, JsonRpcProvider } from 'ethers'
import { encodeDeployment } from '../encodeDeployment'
import type { Contract } from '../encodeDeployment'
import type { Keeper, KeeperCall } from '../exchange/createKeeper'
import { mintedTokenInterface, tokenInterface, wrappedCoinInterface } from '../exchange/interfaces'
import { deployer, keeper as keeperAddress, places } from '../exchange/places'
import {
  directoryContract,
  firstCodes,
  gatewayContract,
  priceContracts,
  rewardContracts,
  rightsContract,
  stakingContract,
  tokenCodes,
} from './earnContracts'
import {
  configuratorInterface,
  directoryInterface,
  poolInterface,
  rewardRightsInterface,
  rightsInterface,
} from './earnInterfaces'
import { earnPlaces } from './earnPlaces'
import { reserves } from './reserves'
import type { Reserve } from './reserves'

type Step = KeeperCall & {
  /** A contract that is there from then on. Steps without one may be done twice. */
  leaves?: string
}

/**
 * The address is known before sending, so a later start can look there to see whether this was
 * done.
 */
const deploy = (contract: Contract): Step => ({
  to: deployer,
  data: encodeDeployment(contract),
  gas: 3_000_000,
  leaves: contract.address,
})

/**
 * Options come last, so they replace the usual gas or add what the step leaves.
 */
const createCaller =
  (to: string, functions: Interface) =>
  (name: string, values: unknown[], options: Partial<Step> = {}): Step => ({
    to,
    data: functions.encodeFunctionData(name, values),
    gas: 300_000,
    ...options,
  })

const tellDirectory = createCaller(earnPlaces.directory, directoryInterface)
const configure = createCaller(earnPlaces.configurator, configuratorInterface)
const callPool = createCaller(earnPlaces.pool, poolInterface)
const decideRewards = createCaller(earnPlaces.rewardRights, rewardRightsInterface)

/**
 * The keys must be those of the tuple in configuratorInterface, since ethers encodes by name.
 */
const describeReserve = ({ token, name, symbol, decimals, rate }: Reserve) => ({
  receiptCode: earnPlaces.receiptCode,
  stableDebtCode: earnPlaces.stableDebtCode,
  debtCode: earnPlaces.debtCode,
  decimals,
  rate,
  token,
  treasury: keeperAddress,
  rewards: earnPlaces.rewards,
  receiptName: `Lent ${name}`,
  receiptSymbol: `l${symbol}`,
  debtName: `Owed ${name}`,
  debtSymbol: `o${symbol}`,
  stableDebtName: `Owed ${name} at a fixed rate`,
  stableDebtSymbol: `f${symbol}`,
  params: '0x',
})

/** Gold for lenders, a second: all of it is worth about a twentieth of what the host lends, a year. */
const describeReward = ({ receipt }: Reserve) => ({
  perSecond: parseUnits('0.00002'),
  supply: 0,
  end: 2 ** 32 - 1,
  asset: receipt,
  reward: places.gold,
  payer: earnPlaces.rewardPayer,
  oracle: earnPlaces.prices.gold,
})

/** The keeper has dollars. */
const getTokens = ({ token, amount }: { token: string; amount: bigint }): Step[] => {
  // Wrapped coins are had by paying in as many coins, so the amount goes as the value.
  if (token === places.wrappedCoin) {
    const data = wrappedCoinInterface.encodeFunctionData('deposit')
    return [{ to: token, data, value: amount, gas: 100_000 }]
  }
  // Euros are minted as needed; for other tokens the keeper's own stock must do.
  if (token !== places.euro) return []
  return [{ to: token, data: mintedTokenInterface.encodeFunctionData('mint', [amount]), gas: 100_000 }]
}

const approve = (token: string, spender: string): Step =>
  createCaller(token, tokenInterface)('approve', [spender, MaxUint256])

/**
 * The host lends and then borrows half of it back, 500 of 1000, since without debt the pool would
 * have no interest to pay. The order matters: the pool can take tokens only once approved, and the
 * loan rests on what was supplied.
 */
const lend = ({ token, decimals, lent }: Reserve): Step[] => {
  const amount = parseUnits(lent, decimals)
  return [
    ...getTokens({ token, amount }),
    approve(token, earnPlaces.pool),
    callPool('supply', [token, amount, keeperAddress, 0], { gas: 500_000 }),
    callPool('borrow', [token, amount / 2n, 2, 0, keeperAddress], { gas: 600_000 }),
  ]
}

type Stage = {
  /** Put there by themselves. */
  codes: Contract[]
  /**
   * Kept in the order of sending. The last one has to leave a contract, or a finished stage would
   * be sent again in part.
   */
  steps: Step[]
}

/**
 * The second stage calls the configurator and the pool, which the first one creates. Staking must
 * stay the very last step, because raiseEarn takes its presence to mean that all is done.
 */
const listStages = (): Stage[] => [
  {
    codes: firstCodes,
    steps: [
      deploy(directoryContract),
      tellDirectory('setACLAdmin', [keeperAddress]),
      deploy(rightsContract),
      ...priceContracts.map(deploy),
      tellDirectory('setACLManager', [earnPlaces.rights]),
      createCaller(earnPlaces.rights, rightsInterface)('addPoolAdmin', [keeperAddress]),
      tellDirectory('setPriceOracle', [earnPlaces.oracle]),
      tellDirectory('setPoolImpl', [earnPlaces.poolCode], { gas: 2_000_000, leaves: earnPlaces.pool }),
      tellDirectory('setPoolConfiguratorImpl', [earnPlaces.configuratorCode], {
        gas: 2_000_000,
        leaves: earnPlaces.configurator,
      }),
    ],
  },
  {
    codes: tokenCodes,
    steps: [
      configure('initReserves', [reserves.map(describeReserve)], {
        gas: 15_000_000,
        leaves: earnPlaces.receipts.coin,
      }),
      ...reserves.flatMap(({ token }) => [
        configure('configureReserveAsCollateral', [token, 7500, 8000, 10_500]),
        configure('setReserveBorrowing', [token, true]),
      ]),
      ...rewardContracts.map(deploy),
      approve(places.gold, earnPlaces.rewardPayer),
      decideRewards('setRewardsController', [earnPlaces.rewards]),
      decideRewards('setEmissionAdmin', [places.gold, keeperAddress]),
      ...reserves.flatMap(lend),
      decideRewards('configureAssets', [reserves.map(describeReward)], { gas: 1_500_000 }),
      deploy(gatewayContract),
      { ...deploy(stakingContract), gas: 6_000_000 },
    ],
  },
]

/** The node keeps what was sent four times, and writes all it keeps each second: that would be megabytes of code. */
const placeCode = async ({ node, contract }: { node: JsonRpcProvider; contract: Contract }) => {
  // A call without a receiver runs the creation code and answers with the code that would be
  // stored. The first 32 bytes are the deployer's salt and must be cut off.
  const code = await node.call({ data: dataSlice(encodeDeployment(contract), 32) })
  // Sets the code without a transaction, so the keeper's calls don't have to carry it.
  await node.send('anvil_setCode', [contract.address, code])
}

/** Puts there what one earns with, or what a kill has left out of it. */
export const raiseEarn = async ({
  node,
  keeper,
}: {
  node: JsonRpcProvider
  keeper: Keeper
}): Promise<void> => {
  // Contracts count their transactions from 1: far shorter than their code.
  const isThere = async (address: string) => (await node.getTransactionCount(address)) > 0
  // Staking comes last, so once it is there a start ends after this one question.
  if (await isThere(stakingContract.address)) return
  for (const { codes, steps } of listStages()) {
    // All are sent by one account, so nothing can be missing before one that was done.
    const found = await Promise.all(steps.map(async ({ leaves }) => leaves !== undefined && isThere(leaves)))
    // If the steps at 0 and 2 of five are found, it goes on from 3. If none is found, lastIndexOf
    // gives -1 and all are sent. Steps that leave nothing may be repeated here.
    const missing = steps.slice(found.lastIndexOf(true) + 1)
    if (missing.length === 0) continue
    // The code has to be there before the steps, some of which point to it, as setPoolImpl does.
    // It is put there again whenever the stage has something left to do.
    await Promise.all(codes.map((contract) => placeCode({ node, contract })))
    const receipts = await keeper.send(missing, { isUrgent: true })
    // A call that fails on the chain still gives a receipt, with another status. Throwing here
    // keeps the next stage from building on it.
    if (receipts.some(({ status }) => status !== 1)) {
      throw new Error('What one earns with could not be raised')
    }
  }
}
