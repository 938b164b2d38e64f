import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { ReadableTx } from './readUnsignedTx'

/** In the smallest unit: an output has no less. */
export const DUST = 10n ** 15n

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
