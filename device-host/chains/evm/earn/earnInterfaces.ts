/*
 * Holds the ethers interfaces with which the earning code encodes calls, decodes answers and reads
 * events. Some serve raiseEarn, which sets up the pool and its rewards; others serve lending,
 * claiming and staking, and the pool's serves both. Selectors and event topics follow from names
 * and types, so a parameter may be renamed here, but not get another type or place. The names of
 * tuple fields, results and event arguments matter all the same, because callers fill or read them
 * by name.
 */
import { Interface } from 'ethers'

/**
 * The last two calls make the pool and the configurator appear at addresses of their own, so
 * raiseEarn can tell by those addresses whether the calls were made.
 */
export const directoryInterface = new Interface([
  'function setACLAdmin(address admin)',
  'function setACLManager(address rights)',
  'function setPriceOracle(address oracle)',
  'function setPoolImpl(address code)',
  'function setPoolConfiguratorImpl(address code)',
])

export const rightsInterface = new Interface(['function addPoolAdmin(address admin)'])

/**
 * Ethers fills this tuple from an object by its keys, so describeReserve must give each name that
 * stands here.
 */
const reserve =
  '(address receiptCode, address stableDebtCode, address debtCode, uint8 decimals, address rate, address token, address treasury, address rewards, string receiptName, string receiptSymbol, string debtName, string debtSymbol, string stableDebtName, string stableDebtSymbol, bytes params)'

/**
 * One call of initReserves takes a list of reserves, while the other two are made once for each
 * token.
 */
export const configuratorInterface = new Interface([
  `function initReserves(${reserve}[] reserves)`,
  'function configureReserveAsCollateral(address token, uint256 loanToValue, uint256 threshold, uint256 bonus)',
  'function setReserveBorrowing(address token, bool isEnabled)',
])

/**
 * Of these fields readLendingTerms reads liquidityRate alone. The rest must stay, as decoding goes
 * by types and order.
 */
const reserveData =
  '(uint256 configuration, uint128 liquidityIndex, uint128 liquidityRate, uint128 debtIndex, uint128 debtRate, uint128 stableDebtRate, uint40 time, uint16 id, address receipt, address stableDebt, address debt, address rate, uint128 accruedToTreasury, uint128 unbacked, uint128 isolationModeDebt)'

/**
 * supplyWithPermit takes the values of supply and then deadline, v, r and s, in the order in which
 * readPermit returns them. So buildDeposit can append them as they come.
 */
export const poolInterface = new Interface([
  'function supply(address token, uint256 amount, address owner, uint16 referral)',
  'function supplyWithPermit(address token, uint256 amount, address owner, uint16 referral, uint256 deadline, uint8 v, bytes32 r, bytes32 s)',
  'function withdraw(address token, uint256 amount, address to) returns (uint256)',
  'function borrow(address token, uint256 amount, uint256 rateMode, uint16 referral, address debtor)',
  'function repay(address token, uint256 amount, uint256 rateMode, address debtor) returns (uint256)',
  `function getReserveData(address token) view returns (${reserveData} reserve)`,
  'event ReserveDataUpdated(address indexed token, uint256 liquidityRate, uint256 stableDebtRate, uint256 debtRate, uint256 liquidityIndex, uint256 debtIndex)',
])

/**
 * depositETH has no amount among its values: the coins sent with the call are the amount.
 */
export const coinGatewayInterface = new Interface([
  'function depositETH(address pool, address owner, uint16 referral) payable',
  'function withdrawETH(address pool, uint256 amount, address to)',
  'function withdrawETHWithPermit(address pool, uint256 amount, address to, uint256 deadline, uint8 v, bytes32 r, bytes32 s)',
])

/** Tokens whose owners may sign in place of paying for an approval. */
export const permitInterface = new Interface([
  'function name() view returns (string)',
  'function nonces(address owner) view returns (uint256)',
])

/**
 * Tokens that are lent get asked for balanceOf and allowance through this too. The owner is the
 * first indexed argument of Burn but the second of Mint, which decides the topics in readChanges.
 */
export const receiptInterface = new Interface([
  'function balanceOf(address owner) view returns (uint256)',
  'function allowance(address owner, address spender) view returns (uint256)',
  'function scaledBalanceOf(address owner) view returns (uint256)',
  'function getPreviousIndex(address owner) view returns (uint256)',
  'function totalSupply() view returns (uint256)',
  'event Transfer(address indexed from, address indexed to, uint256 amount)',
  'event Mint(address indexed caller, address indexed owner, uint256 amount, uint256 interest, uint256 index)',
  'event Burn(address indexed owner, address indexed to, uint256 amount, uint256 interest, uint256 index)',
])

export const rewardRightsInterface = new Interface([
  'function setRewardsController(address rewards)',
  'function setEmissionAdmin(address reward, address admin)',
  'function configureAssets((uint88 perSecond, uint256 supply, uint32 end, address asset, address reward, address payer, address oracle)[] rewards)',
])

/**
 * getRewardsData answers with four values and not with one tuple, so perSecond is read from the
 * result itself.
 */
export const rewardsInterface = new Interface([
  'function getUserRewards(address[] assets, address owner, address reward) view returns (uint256)',
  'function claimRewards(address[] assets, uint256 amount, address to, address reward) returns (uint256)',
  'function getRewardsData(address asset, address reward) view returns (uint256 index, uint256 perSecond, uint256 time, uint256 end)',
  'event Accrued(address indexed asset, address indexed reward, address indexed owner, uint256 assetIndex, uint256 ownerIndex, uint256 amount)',
  'event RewardsClaimed(address indexed owner, address indexed reward, address indexed to, address claimer, uint256 amount)',
])

/**
 * getDepositInfo answers with a single tuple, so its fields lie one level deeper, in the first
 * value.
 */
export const stakingInterface = new Interface([
  'function addStake(uint32 delay) payable',
  'function unlockStake()',
  'function withdrawStake(address to)',
  'function withdrawTo(address to, uint256 amount)',
  'function depositTo(address owner) payable',
  'function getDepositInfo(address owner) view returns ((uint256 deposit, bool isStaked, uint112 stake, uint32 delay, uint48 freeFrom) info)',
  'event Deposited(address indexed owner, uint256 deposit)',
  'event Withdrawn(address indexed owner, address to, uint256 amount)',
  'event StakeLocked(address indexed owner, uint256 stake, uint256 delay)',
  'event StakeUnlocked(address indexed owner, uint256 freeFrom)',
  'event StakeWithdrawn(address indexed owner, address to, uint256 amount)',
])
