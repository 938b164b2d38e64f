import { Interface } from 'ethers'
import { readFields } from '@shared/helpers/readFields'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { SwapCall } from '../../base/types'
import { ABI } from '../decoder/ABI'

const erc20 = new Interface(ABI.ERC20)
const exchange = new Interface(['function swap() returns (uint256[] amounts)'])

/**
 * What an exchange says that it sends, and what arrives of that: some tokens keep a part of each transfer. Nothing where
 * the node can't try it out, or the swap fails for another reason.
 */
export async function simulateSwap({
  ask,
  tx: { from = '', to, value, data },
  call: { target, fromToken, paid, toToken, recipient = from },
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
  const balance = callToken(toToken, 'balanceOf', [recipient])
  // Its approval may not be in a block yet. Some tokens want the old one taken back first.
  const approvals = fromToken
    ? [0n, paid].map((amount) => callToken(fromToken, 'approve', [target, amount]))
    : []
  const calls = [...approvals, balance, { from, to, value, data }, balance]
  const blocks = await ask('eth_simulateV1', [{ blockStateCalls: [{ calls }] }, 'latest'])
  const results = readFields(Array.isArray(blocks) ? blocks[0] : undefined).calls
  const [before, swapped, after] = (Array.isArray(results) ? results : []).slice(-3).map(readFields)
  if (!before || !swapped || !after || swapped.status !== '0x1') return undefined
  const [amounts] = exchange.decodeFunctionResult('swap', String(swapped.returnData))
  const read = (result: Record<string, unknown>) =>
    readQuantity({ name: 'balance', value: result.returnData })
  return { sent: amounts.at(-1), arrived: read(after) - read(before) }
}
