import type { SwapCall } from '@chains/base/types'
import type { TokenUnits, TriedOrder } from '../../send/preparation/tryOrder'
import type { OrderedUnits } from './comparePaid'

/** All that a swap takes, by a trial or else as far as its transaction says so. */
export function listTaken({
  ordered: [sold, ...fees],
  coins,
  call,
  tried,
  slippage,
}: {
  ordered: OrderedUnits[]
  /** They go along with the call. */
  coins: bigint
  call?: SwapCall
  tried?: TriedOrder
  /** Percent. */
  slippage: number
}): TokenUnits[] {
  const paid = { token: '', units: coins }
  if (tried) {
    const { most = 0n } = [sold, ...fees].find((one) => one?.token === '') ?? {}
    const { units: left = 0n } = tried.taken.find(({ token }) => token === '') ?? {}
    // What a trial gives back beyond that could be kept in earnest. And where more leaves than goes along, the node lies.
    const isPriceMove =
      left <= coins && coins * 1_000_000n <= most * BigInt(Math.round((100 + slippage) * 1e4))
    return isPriceMove ? tried.taken : [...tried.taken.filter(({ token }) => token), paid]
  }
  const token = call?.fromToken ?? sold?.token
  if (!token) return [paid]
  return [{ token, units: call?.paid ?? sold?.units ?? 0n }, ...(coins > 0n ? [paid] : [])]
}
