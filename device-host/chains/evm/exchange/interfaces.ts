/*
 * Describes the contracts of the exchange to ethers, which encodes calls and reads answers by
 * these signatures. One settlement joins three of them: an approval and a router swap are encoded
 * first and then put as interactions into the settle call. A selector is hashed from the
 * function's name and argument types, so changing either makes a call miss its function.
 */
import { Interface } from 'ethers'

export const tokenInterface = new Interface([
  'function approve(address spender, uint256 amount) returns (bool)',
  'function allowance(address owner, address spender) view returns (uint256)',
  'function balanceOf(address owner) view returns (uint256)',
])

export const wrappedCoinInterface = new Interface([
  'function deposit() payable',
  'function withdraw(uint256 amount)',
])

export const mintedTokenInterface = new Interface(['function mint(uint256 amount) returns (bool)'])

export const pairInterface = new Interface([
  'function getReserves() view returns (uint112 reserve0, uint112 reserve1, uint32 time)',
  'function price0CumulativeLast() view returns (uint256)',
])

/**
 * isTrade looks up the three swaps by name and compares their selectors; one renamed here would no
 * longer count as a trade.
 */
export const routerInterface = new Interface([
  'function addLiquidity(address tokenA, address tokenB, uint256 amountA, uint256 amountB, uint256 leastA, uint256 leastB, address to, uint256 deadline)',
  'function swapExactETHForTokens(uint256 least, address[] path, address to, uint256 deadline) payable',
  'function swapExactTokensForETH(uint256 amount, uint256 least, address[] path, address to, uint256 deadline)',
  'function swapExactTokensForTokens(uint256 amount, uint256 least, address[] path, address to, uint256 deadline)',
])

/**
 * encodeSettlement passes a trade as an object, so ethers finds the values by these field names
 * and ignores what else the order carries.
 */
const trade =
  '(uint256 sellTokenIndex, uint256 buyTokenIndex, address receiver, uint256 sellAmount, uint256 buyAmount, uint32 validTo, bytes32 appData, uint256 feeAmount, uint256 flags, uint256 executedAmount, bytes signature)'

/**
 * Interactions come in three lists, run before, between and after the token transfers.
 */
export const settlementInterface = new Interface([
  `function settle(address[] tokens, uint256[] clearingPrices, ${trade}[] trades, (address target, uint256 value, bytes callData)[][3] interactions)`,
  'function filledAmount(bytes orderUid) view returns (uint256)',
  'function vaultRelayer() view returns (address)',
  'event Trade(address indexed owner, address sellToken, address buyToken, uint256 sellAmount, uint256 buyAmount, uint256 feeAmount, bytes orderUid)',
])

export const authenticationInterface = new Interface([
  'function initializeManager(address manager)',
  'function manager() view returns (address)',
  'function addSolver(address solver)',
  'function isSolver(address solver) view returns (bool)',
])
