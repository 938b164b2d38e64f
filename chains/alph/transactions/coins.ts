import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { ReadableTx } from './readUnsignedTx'

/** In the smallest unit: an output has no less. */
export const DUST = 10n ** 15n

/** An output that nobody has spent, as nodes tell it. */
export type AlphCoin = {
  ref: ReadableTx['inputs'][number]['outputRef']
  amount: string
  tokens?: unknown[]
  /** Until when it can't be spent. */
  lockTime?: number
}

/** The network's name for an output is a hash and a hint. */
export const toCoin = ({
  key: txid,
  hint: vout,
}: ReadableTx['inputs'][number]['outputRef']): { txid: string; vout: number } => ({ txid, vout })

/** What a payment of this device has noted beside its entry in the history. */
export function readCoins(extraInfo: unknown): string[] {
  const coins = isPlainObject(extraInfo) ? extraInfo.coins : undefined
  return Array.isArray(coins) ? coins.map(String) : []
}

/** What a payment of all coins can take. Tokens stay, and each of their outputs keeps its least. */
export const sumSpendable = (coins: readonly AlphCoin[]): bigint =>
  coins
    .filter(({ lockTime = 0 }) => lockTime <= Date.now())
    .reduce((sum, { amount, tokens = [] }) => sum + BigInt(amount) - (tokens.length > 0 ? DUST : 0n), 0n)
