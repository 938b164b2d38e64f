import type { JsonRpcProvider } from 'ethers'
import { tokenInterface } from './interfaces'
import { exchangeTokens } from './tokens'

/** What the spender may move of the owner's tokens. */
export const readAllowance = async ({
  node,
  token,
  owner,
  spender,
}: {
  node: JsonRpcProvider
  token: string
  owner: string
  spender: string
}): Promise<bigint> =>
  BigInt(
    await node.call({ to: token, data: tokenInterface.encodeFunctionData('allowance', [owner, spender]) }),
  )

/** Some tokens take a new approval only once the old one is taken back or used up. */
export const mustReset = ({ token, allowance }: { token: string; allowance: bigint }): boolean =>
  allowance > 0n && exchangeTokens.some(({ address, needsReset }) => address === token && needsReset)
