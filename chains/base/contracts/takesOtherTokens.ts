import { Interface } from 'ethers'
import type { Order } from '../actions/readOrder'

/** In the very token that is sold, exchanges are also paid. All of these name the amount second. */
const payments = ['transfer', 'send', 'transferAndCall', 'approveAndCall']

/** What tokens and NFTs have to be given away, or to let somebody take them. */
const tokenFunctions = new Interface([
  'function transfer(address to, uint256 units)',
  'function send(address to, uint256 units, bytes data)',
  'function transferAndCall(address to, uint256 units, bytes data)',
  'function approveAndCall(address to, uint256 units, bytes data)',
  'function transferFrom(address from, address to, uint256 units)',
  'function approve(address to, uint256 units)',
  'function increaseApproval(address to, uint256 units)',
  'function increaseAllowance(address to, uint256 units)',
  'function authorizeOperator(address to)',
  'function setApprovalForAll(address to, bool isApproved)',
  'function safeTransferFrom(address from, address to, uint256 id)',
  'function safeTransferFrom(address from, address to, uint256 id, bytes data)',
  'function safeTransferFrom(address from, address to, uint256 id, uint256 units, bytes data)',
  'function safeBatchTransferFrom(address from, address to, uint256[] ids, uint256[] units, bytes data)',
])

/** A word that is missing at the end counts as 0. */
const readSecondWord = (data: string): bigint => BigInt(`0x${data.slice(74, 138).padEnd(64, '0')}`)

/**
 * Whether a swap's call gives away tokens that it doesn't trade, or more than is sold. Tokens also have functions of their
 * own for that, by names that nobody knows: of those that the account has, only the traded ones are called.
 */
export function takesOtherTokens({
  call: { to, data },
  order: { sold, bought, units },
  heldTokens,
  fold,
}: {
  /** In hex with "0x". */
  call: { to: string; data: string }
  order: Order
  heldTokens: string[]
  /** One form for all in which the chain's addresses can be written. */
  fold: (address: string) => string
}): boolean {
  const isTarget = (token: string | undefined) => token !== undefined && fold(token) === fold(to)
  const { name } = tokenFunctions.getFunction(data.slice(0, 10)) ?? {}
  if (!name) return !isTarget(sold) && !isTarget(bought) && heldTokens.some(isTarget)
  // No fee is as high as what is sold.
  return !isTarget(sold) || !payments.includes(name) || readSecondWord(data) > units * 2n
}
