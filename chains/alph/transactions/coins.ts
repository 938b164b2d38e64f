import type { ReadableTx } from './readUnsignedTx'

/** In the smallest unit: an output has no less. */
export const DUST = 10n ** 15n

export type AlphCoin = { txid: string; vout: number }

/** The network's name for an output is a hash and a hint. */
export const toCoin = ({ key: txid, hint: vout }: ReadableTx['inputs'][number]['outputRef']): AlphCoin => ({
  txid,
  vout,
})
