import { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'

const { P2PKH, P2TR } = EAddressEncodings

/**
 * Whether a coin's value has to be read from the transaction that paid it. If a server names too little, the rest is lost
 * as a fee. Legacy signatures don't cover the value; most others cover that of their own coin only, so that with several
 * coins a server could lie about another one at each try, and join the signatures that are right.
 */
export const needsPreviousTx = ({
  encoding,
  coinCount,
  network: { forkId },
}: {
  encoding: EAddressEncodings | undefined
  /** Of the payment. */
  coinCount: number
  network: BtcForkNetwork
}): boolean => encoding !== P2TR && (coinCount > 1 || (encoding === P2PKH && forkId === undefined))
