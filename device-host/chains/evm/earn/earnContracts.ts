/*
 * Lists the contracts of the test chain's lending market as data: for each an address, a build
 * file and, where needed, constructor arguments and library addresses. Nothing is deployed here.
 * All addresses are fixed beforehand, so contracts can name each other before they exist. The
 * groups are separate because some constructors call contracts of other groups, which must stand
 * by then.
 */
import { ZeroAddress, parseUnits } from 'ethers'
import type { Contract } from '../encodeDeployment'
import { keeper, places } from '../exchange/places'
import { earnPlaces } from './earnPlaces'

const { libraries, prices, rates } = earnPlaces

/** Builds lie in folders of their sources' names. */
const build = (path: string) => {
  // The name appears twice in the result: `contracts/rewards/RewardsController` ends in
  // `RewardsController.sol/RewardsController.json`.
  const name = path.split('/').at(-1)
  return `@aave/periphery-v3/artifacts/${path}.sol/${name}.json`
}
const core = (path: string) => build(`@aave/core-v3/contracts/${path}`)

/**
 * Libraries can call each other, as FlashLoanLogic does with BorrowLogic, so each gets the whole
 * address table.
 */
const library = (name: keyof typeof libraries): Contract => ({
  address: libraries[name],
  file: core(`protocol/libraries/logic/${name}`),
  libraries,
})

/** In dollars with eight decimals: what the exchange begins with. It only limits what the host borrows. */
const price = (address: string, dollars: string): Contract => ({
  address,
  file: core('mocks/oracle/CLAggregators/MockAggregator'),
  types: ['int256'],
  values: [parseUnits(dollars, 8)],
})

/** Who borrows pays more, the more is borrowed: `slope` percent a year when four fifths are, then much more. */
const rate = (address: string, slope: string): Contract => ({
  address,
  file: core('protocol/pool/DefaultReserveInterestRateStrategy'),
  types: ['address', ...Array.from({ length: 9 }, () => 'uint256')],
  values: [
    earnPlaces.directory,
    parseUnits('0.8', 27),
    0,
    parseUnits(slope, 25),
    parseUnits('1', 27),
    0,
    0,
    0,
    0,
    parseUnits('0.2', 27),
  ],
})

/**
 * Pool code runs the logic libraries at their own addresses, which have to be filled into its
 * build.
 */
const ofDirectory = (address: string, file: string): Contract => ({
  address,
  file,
  types: ['address'],
  values: [earnPlaces.directory],
  libraries,
})

const ofPool = (address: string, file: string): Contract => ({
  address,
  file,
  types: ['address'],
  values: [earnPlaces.pool],
})

/** Contracts that are nothing but code: others run it, or they begin empty. */
export const firstCodes: Contract[] = [
  library('BorrowLogic'),
  library('BridgeLogic'),
  library('ConfiguratorLogic'),
  library('EModeLogic'),
  library('FlashLoanLogic'),
  library('LiquidationLogic'),
  library('PoolLogic'),
  library('SupplyLogic'),
  rate(rates.dollar, '20'),
  rate(rates.euro, '14'),
  rate(rates.coin, '8'),
  ofDirectory(earnPlaces.poolCode, core('protocol/pool/Pool')),
  {
    address: earnPlaces.configuratorCode,
    file: core('protocol/pool/PoolConfigurator'),
    libraries,
  },
  {
    address: earnPlaces.rewards,
    file: build('contracts/rewards/RewardsController'),
    types: ['address'],
    values: [earnPlaces.rewardRights],
  },
]

/** They ask the pool for its directory. */
export const tokenCodes: Contract[] = [
  ofPool(earnPlaces.receiptCode, core('protocol/tokenization/AToken')),
  ofPool(earnPlaces.stableDebtCode, core('protocol/tokenization/StableDebtToken')),
  ofPool(earnPlaces.debtCode, core('protocol/tokenization/VariableDebtToken')),
]

/**
 * The keeper becomes the directory's owner, so only it can enter or change addresses there.
 */
export const directoryContract: Contract = {
  address: earnPlaces.directory,
  file: core('protocol/configuration/PoolAddressesProvider'),
  types: ['string', 'address'],
  values: ['Test lending', keeper],
}

/** It asks the directory who may do what. */
export const rightsContract = ofDirectory(earnPlaces.rights, core('protocol/configuration/ACLManager'))

/**
 * The oracle pairs assets and price feeds by their place in the two lists, so both must keep the
 * same order and length. A zero base currency stands for the US dollar, and its unit of 1 with
 * eight decimals matches the feeds: 1.11 is stored as 111000000.
 */
export const priceContracts: Contract[] = [
  price(prices.dollar, '1'),
  price(prices.euro, '1.11'),
  price(prices.coin, '2500'),
  price(prices.gold, '80'),
  {
    address: earnPlaces.oracle,
    file: core('misc/AaveOracle'),
    types: ['address', 'address[]', 'address[]', 'address', 'address', 'uint256'],
    values: [
      earnPlaces.directory,
      [places.dollar, places.euro, places.wrappedCoin],
      [prices.dollar, prices.euro, prices.coin],
      ZeroAddress,
      ZeroAddress,
      parseUnits('1', 8),
    ],
  },
]

/**
 * The payer takes rewards out of the keeper's own balance, as the keeper is both its admin and its
 * vault. Claims therefore need the keeper's allowance for the payer.
 */
export const rewardContracts: Contract[] = [
  {
    address: earnPlaces.rewardRights,
    file: build('contracts/rewards/EmissionManager'),
    types: ['address'],
    values: [keeper],
  },
  {
    address: earnPlaces.rewardPayer,
    file: build('contracts/rewards/transfer-strategies/PullRewardsTransferStrategy'),
    types: ['address', 'address', 'address'],
    values: [earnPlaces.rewards, keeper, keeper],
  },
]

/**
 * Its constructor approves the pool at the wrapped coin, so that coin's contract must already
 * stand.
 */
export const gatewayContract: Contract = {
  address: earnPlaces.coinGateway,
  file: build('contracts/misc/WrappedTokenGatewayV3'),
  types: ['address', 'address', 'address'],
  values: [places.wrappedCoin, keeper, earnPlaces.pool],
}

/**
 * This build lies directly in its package's artifacts folder, so the path helpers do not fit. The
 * constructor takes no arguments.
 */
export const stakingContract: Contract = {
  address: earnPlaces.staking,
  file: '@account-abstraction/contracts/artifacts/EntryPoint.json',
}
