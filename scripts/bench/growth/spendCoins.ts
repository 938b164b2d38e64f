import { Transaction, p2wpkh } from '@scure/btc-signer'
import { buildTransaction } from '@chains/btc/core/buildTransaction'
import { getBtcForkNetwork } from '@chains/btc/sdk/btcForkNetworks'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

const { address = '', script } = p2wpkh(Uint8Array.of(2, ...new Uint8Array(31), 1))
const value = '1000'

/** A transaction that pays so many coins of the same value. */
function payOut(coinCount: number) {
  const payout = new Transaction()
  payout.addInput({ txid: '01'.repeat(32), index: 0 })
  for (let coins = 0; coins < coinCount; coins += 1) payout.addOutput({ script, amount: BigInt(value) })
  return { txid: payout.id, rawTx: bytesHelpers.bytesToHex(payout.unsignedTx) }
}

/** Puts a payment together of 101 coins that came from one payout, to so many recipients. */
export function createSpending({ recipientCount }: { recipientCount: number }): () => Promise<unknown> {
  const { txid, rawTx } = payOut(recipientCount)
  const inputs = Array.from({ length: 101 }, (_, vout) => ({ txid, vout, value, address, path: '' }))
  const encodedTx = {
    inputs,
    outputs: [{ address, value: '100000' }],
    fee: '1000',
    inputsForCoinSelect: [],
    outputsForCoinSelect: [],
  }
  const network = getBtcForkNetwork('btc')
  return () => buildTransaction({ network, encodedTx, previousTxs: { [txid]: rawTx } })
}
