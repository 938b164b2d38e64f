/*
 * Translates between call data and the few token functions listed here, with one ABI for both
 * directions.
 */
import { Interface } from 'ethers'
import { parseCall } from '../../base/contracts/parseCall'

const functions = new Interface([
  'function transfer(address to, uint256 units)',
  'function transferFrom(address from, address to, uint256 units)',
  'function approve(address spender, uint256 units)',
])

/** Addresses are hex here. */
export type TokenCall =
  | { name: 'transfer'; to: string; units: bigint; from?: string }
  | { name: 'approve'; to: string; units: bigint }

/**
 * A `from` isn't written, so a transfer made here moves the caller's own tokens.
 */
export const writeTokenCall = ({ name, to, units }: TokenCall): string =>
  functions.encodeFunctionData(name, [to, units])

/** Nothing for calls of other kinds. */
export function readTokenCall(data: string): TokenCall | undefined {
  try {
    const call = parseCall(functions, { data })
    if (!call) return undefined
    // Throws where an argument couldn't be decoded, which ends in the `catch` below.
    const [first, second, third] = call.args.toArray(true)
    if (call.name === 'transferFrom') {
      // `transferFrom` names the payer first, so recipient and amount each stand one place later
      // than in `transfer`.
      return { name: 'transfer', from: String(first), to: String(second), units: BigInt(third) }
    }
    const name = call.name === 'approve' ? 'approve' : 'transfer'
    return { name, to: String(first), units: BigInt(second) }
  } catch {
    // The function is known, its arguments aren't what it takes.
    return undefined
  }
}
