import { Interface } from 'ethers'

/**
 * What providers' contracts usually take: `owner`, or else the sender, gets what it brings, `amount` leaves the account, and
 * `back` returns to it. Other `units` aren't the token's, and those that are `ended` earn nothing from then on. `delay` are
 * the seconds until a stake returns.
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
  'function submit(address referral) payable',
  'function requestWithdrawals(uint256[] ended, address owner)',
  'function requestWithdrawalsWithPermit(uint256[] ended, address owner, (uint256 value, uint256 deadline, uint8 v, bytes32 r, bytes32 s) permit)',
  'function claimWithdrawals(uint256[] requests, uint256[] hints)',
  'function claimWithdrawal(uint256 request)',
  'function stake(uint64 source) payable',
  'function unstake(uint256 ended, uint16 interchanges, uint64 source)',
  'function claimWithdrawRequest()',
  'function buyVoucherPOL(uint256 amount, uint256 leastShares)',
  'function sellVoucher_newPOL(uint256 ended, uint256 mostShares)',
  'function unstakeClaimTokens_newPOL(uint256 request)',
  'function withdrawRewardsPOL()',
  'function cooldownShares(uint256 ended)',
  'function cooldownAssets(uint256 ended)',
])

export type EarnCall = {
  owner?: string
  token?: string
  amount?: bigint
  back?: bigint
  delay?: bigint
  /** What is staked stops to earn, and comes back later. */
  isEnd: boolean
  /** How much of it, where the call says so. */
  ended?: bigint
}

/** For whom a call lends, stakes or takes back, and how much it takes. Nothing for functions of other kinds. */
export function readEarnCall(data: string): EarnCall | undefined {
  // It throws where the function is known, and its arguments aren't what it takes.
  const call = orders.parseTransaction({ data })
  if (!call) return undefined
  const { owner, token, amount, back, delay, ended } = call.args.toObject()
  const isEnd = call.name === 'unlockStake' || ended !== undefined
  // Some take several at once.
  const parts: bigint[] | undefined = ended === undefined ? undefined : [ended].flat()
  const sum = parts?.reduce((all, part) => all + part, 0n)
  return { owner, token, amount, back, delay, isEnd, ended: sum }
}

export const checkIsEarnCall = (data: string): boolean => {
  try {
    return readEarnCall(data) !== undefined
  } catch {
    return false
  }
}
