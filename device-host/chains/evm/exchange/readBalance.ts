/*
 * Reads what an owner holds, from the token's contract or, for the chain's own coin, from the
 * account itself.
 */
import type { JsonRpcProvider } from 'ethers'
import { tokenInterface } from './interfaces'

export const readBalance = async ({
  node,
  token,
  owner,
}: {
  node: JsonRpcProvider
  /** Empty for the chain's coin. */
  token: string
  owner: string
}): Promise<bigint> =>
  token
    ? BigInt(await node.call({ to: token, data: tokenInterface.encodeFunctionData('balanceOf', [owner]) }))
    : node.getBalance(owner)
