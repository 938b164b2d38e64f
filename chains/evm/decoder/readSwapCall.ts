/*
 * Reads from a call's data what a swap pays and the least it gives, for common router functions
 * and for wrapping and unwrapping the native coin. The router's functions are tried first, then
 * those of the wrapped coin, and both end in the same record, where an empty token text means the
 * native coin. Calls that match neither, or whose arguments can't be read, give undefined.
 */
import { Interface } from 'ethers'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { SwapCall } from '../../base/types'
import { checkIsEmptyData } from './checkIsEmptyData'

const exactIn = 'uint256 amountIn, uint256 amountOutMin, address[] path, address to, uint256 deadline'
const exactOut = 'uint256 amountOut, uint256 amountInMax, address[] path, address to, uint256 deadline'

const router = new Interface([
  'function swapExactETHForTokens(uint256 amountOutMin, address[] path, address to, uint256 deadline) payable',
  'function swapExactETHForTokensSupportingFeeOnTransferTokens(uint256 amountOutMin, address[] path, address to, uint256 deadline) payable',
  'function swapETHForExactTokens(uint256 amountOut, address[] path, address to, uint256 deadline) payable',
  `function swapExactTokensForETH(${exactIn})`,
  `function swapExactTokensForETHSupportingFeeOnTransferTokens(${exactIn})`,
  `function swapTokensForExactETH(${exactOut})`,
  `function swapExactTokensForTokens(${exactIn})`,
  `function swapExactTokensForTokensSupportingFeeOnTransferTokens(${exactIn})`,
  `function swapTokensForExactTokens(${exactOut})`,
])

const wrappedCoin = new Interface(['function deposit() payable', 'function withdraw(uint256 amount)'])

/** What the usual exchanges' calls and those of a wrapped coin pay and give. Nothing for all others. */
export function readSwapCall({ to, value: text = '0x0', data = '' }: EvmEncodedTx): SwapCall | undefined {
  if (!to || checkIsEmptyData(data)) return undefined
  const target = to.toLowerCase()
  // This stands outside the `try`, so a value that can't be read throws instead of passing for an
  // unknown call.
  const value = readQuantity({ name: 'value', value: text })
  try {
    const call = router.parseTransaction({ data }) ?? wrappedCoin.parseTransaction({ data })
    // Coins that the function doesn't take are a payment of another kind.
    if (!call || (value > 0n && !call.fragment.payable)) return undefined
    const { name, fragment, args } = call
    // Wrapping and unwrapping go one for one, so the amount paid is also the least received. The
    // called contract is the token itself.
    if (name === 'deposit')
      return { target, fromToken: '', paid: value, toToken: target, leastReceived: value }
    if (name === 'withdraw') {
      return { target, fromToken: target, paid: args.amount, toToken: '', leastReceived: args.amount }
    }
    // A function has just one name of each pair, and the other is undefined.
    // `swapTokensForExactTokens` with amountOut 100 and amountInMax 250 gives paid 250, the most
    // it may cost, and leastReceived 100.
    const { amountIn, amountInMax, amountOut, amountOutMin } = args.toObject()
    const path: string[] = args.path.toArray()
    const [first, last] = [path.at(0), path.at(-1)]
    // An empty path names no tokens.
    if (!first || !last) return undefined
    // In payable swaps the coins sent along are what is paid, whatever token the path starts with.
    // The pattern finds `ForETH` and `ForExactETH`, but not `swapExactETHForTokens`, where the
    // coin is on the paying side.
    return {
      target,
      fromToken: fragment.payable ? '' : first.toLowerCase(),
      paid: fragment.payable ? value : (amountIn ?? amountInMax),
      toToken: /For(Exact)?ETH/.test(name) ? '' : last.toLowerCase(),
      leastReceived: amountOutMin ?? amountOut,
      recipient: args.to.toLowerCase(),
    }
  } catch {
    // The function is known, its arguments aren't what it takes.
    return undefined
  }
}
