import { EAddressEncodings } from '@shared/enums/addressEncodings'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'

const { P2PKH, P2TR } = EAddressEncodings

/**
 * Whether a coin's value has to be read where it was paid. A legacy signature doesn't cover it, so that a server which
 * names too little has the rest lost as a fee. All others but Taproot's cover that one coin: with several, a server could
 * lie about a different one at each try and join the signatures that are right.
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
