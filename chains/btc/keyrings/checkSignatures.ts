import type { Transaction } from '@scure/btc-signer'
import { SignedOtherwiseError } from '@shared/errors'
import type { BtcEncodedTx } from '@shared/types/btcEncodedTx'
import { checkIsSigned } from '../core/checkIsSigned'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'

/** Refuses a payment of the wallet's that other keys have signed, or that others could still change. */
export function checkSignatures({
  transaction,
  encodedTx: { inputs },
  network,
}: {
  transaction: Transaction
  encodedTx: BtcEncodedTx
  network: BtcForkNetwork
}): void {
  const spent = inputs.map(({ address, value }) => ({ address, amount: BigInt(value) }))
  for (const [index, { address }] of spent.entries()) {
    if (!checkIsSigned({ transaction, index, spent, network })) {
      throw new SignedOtherwiseError(`The signature isn’t that of ${address}`)
    }
  }
}
