import { Interface } from 'ethers'

/**
 * What providers' contracts usually take: `owner`, or else the sender, gets what it brings, `amount` leaves the account, and
 * `back` returns to it. Other `units` aren't the token's. `delay` are the seconds until a stake returns.
 */
const orders = new Interface([
  'function deposit(uint256 amount, address owner)',
  'function withdraw(uint256 back, address owner, address payer)',
  'function redeem(uint256 shares, address owner, address payer)',
  'function supply(address token, uint256 amount, address owner, uint16 referral)',
  'function supplyWithPermit(address token, uint256 amount, address owner, uint16 referral, uint256 deadline, uint8 v, bytes32 r, bytes32 s)',
  'function withdraw(address token, uint256 back, address owner)',
  'function depositETH(address pool, address owner, uint16 referral) payable',
  'function withdrawETH(address pool, uint256 back, address owner)',
  'function withdrawETHWithPermit(address pool, uint256 back, address owner, uint256 deadline, uint8 v, bytes32 r, bytes32 s)',
  'function claimRewards(address[] assets, uint256 units, address owner, address reward)',
  'function depositTo(address owner) payable',
  'function withdrawTo(address owner, uint256 units)',
  'function withdrawStake(address owner)',
  'function unstake(address owner)',
  'function addStake(uint32 delay) payable',
  'function unlockStake()',
])

export type EarnCall = {
  name: string
  owner?: string
  token?: string
  amount?: bigint
  back?: bigint
  delay?: bigint
}

/** For whom a call lends, stakes or takes back, and how much it takes. Nothing for functions of other kinds. */
export function readEarnCall(data: string): EarnCall | undefined {
  // It throws where the function is known, and its arguments aren't what it takes.
  const call = orders.parseTransaction({ data })
  if (!call) return undefined
  const { owner, token, amount, back, delay } = call.args.toObject()
  return { name: call.name, owner, token, amount, back, delay }
}
