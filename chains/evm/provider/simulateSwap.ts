import { Interface } from 'ethers'
import { readFields } from '@shared/helpers/readFields'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { SwapCall } from '../../base/types'
import { ABI } from '../decoder/ABI'

const erc20 = new Interface(ABI.ERC20)
const exchange = new Interface(['function swap() returns (uint256[] amounts)'])

/** Stands on the chain during a simulation, and tells an account's coins as a token would. */
const coinReader = {
  address: '0x00000000000000000000000000000000c014ba1a',
  code: '0x6004353160005260206000f3',
}

/** Some exchanges don't say what they send, and who wants to keep it can say anything: no less counts than the least. */
function countSent({ returnData, least }: { returnData: unknown; least: bigint }): bigint {
  try {
    const [amounts] = exchange.decodeFunctionResult('swap', String(returnData))
    const told: bigint = amounts.at(-1) ?? 0n
    return told > least ? told : least
  } catch {
    return least
  }
}

/**
 * What an exchange sends, and what arrives of that: some tokens keep a part of each transfer. Nothing where the node can't
 * try it out, or the swap fails.
 */
export async function simulateSwap({
  ask,
  tx: { from = '', to, value, data },
  call: { target, fromToken, paid, toToken, leastReceived, recipient = from },
}: {
  ask: (method: string, params: unknown[]) => Promise<unknown>
  tx: EvmEncodedTx
  call: SwapCall
}): Promise<{ sent: bigint; arrived: bigint } | undefined> {
  const callToken = (token: string, name: string, args: unknown[]) => ({
    from,
    to: token,
    data: erc20.encodeFunctionData(name, args),
  })
  const balance = callToken(toToken || coinReader.address, 'balanceOf', [recipient])
  // Its approval may not be in a block yet. Some tokens want the old one taken back first.
  const approvals = fromToken
    ? [0n, paid].map((amount) => callToken(fromToken, 'approve', [target, amount]))
    : []
  const calls = [...approvals, balance, { from, to, value, data }, balance]
  const stateOverrides = { [coinReader.address]: { code: coinReader.code } }
  const blocks = await ask('eth_simulateV1', [{ blockStateCalls: [{ stateOverrides, calls }] }, 'latest'])
  const results = readFields(Array.isArray(blocks) ? blocks[0] : undefined).calls
  const [before, swapped, after] = (Array.isArray(results) ? results : []).slice(-3).map(readFields)
  if (!before || !swapped || !after || swapped.status !== '0x1') return undefined
  const balances = [before, after].map(({ returnData }) => String(returnData))
  // Not every node lets one place code for a simulation.
  if (balances.includes('0x')) return undefined
  const [had = 0n, has = 0n] = balances.map((value) => readQuantity({ name: 'balance', value }))
  const sent = countSent({ returnData: swapped.returnData, least: leastReceived })
  return { sent, arrived: has - had }
}
