import { Transaction } from '@scure/btc-signer'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraLocalError } from '@shared/errors'
import type { BtcEncodedTx, BtcTxInput } from '@shared/types/btcEncodedTx'
import { addressToScriptPk, validateBtcAddress } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { buildOpReturnScript } from '../sdk/buildOpReturnScript'
import { findPreviousTxs } from './findPreviousTxs'
import { needsPreviousTx } from './needsPreviousTx'

function readAmount(value: string): bigint {
  if (!/^\d+$/.test(value)) throw new KelvraLocalError(`Not an amount: "${value}"`)
  return BigInt(value)
}

const sum = (amounts: readonly { value: string }[]): bigint =>
  amounts.reduce((total, { value }) => total + readAmount(value), 0n)

type Params = {
  network: BtcForkNetwork
  encodedTx: BtcEncodedTx
  /** Raw transactions by id. */
  previousTxs?: Record<string, string>
  /** For a device that signs elsewhere and wants to see for itself what a legacy coin is worth. */
  hasProofs?: boolean
}

/**
 * The transaction that gets signed. What its coins are worth beyond its outputs goes to a miner, so that must be the fee
 * that was confirmed.
 */
export async function buildTransaction({
  network,
  encodedTx,
  previousTxs = {},
  hasProofs = false,
}: Params): Promise<Transaction> {
  const { inputs, outputs, fee } = encodedTx
  const left = sum(inputs) - sum(outputs)
  if (left !== readAmount(fee)) throw new KelvraLocalError(`The fee would be ${left}, not ${fee}`)
  const encodingOf = ({ address }: BtcTxInput) => validateBtcAddress({ network, address }).encoding
  const coinCount = inputs.length
  const proofs = await findPreviousTxs({
    inputs: inputs.filter((input) => needsPreviousTx({ encoding: encodingOf(input), coinCount, network })),
    previousTxs,
  })
  // What legacy coins are worth was proven above. The library would read each proof anew at each step.
  const transaction = new Transaction({ allowUnknownOutputs: true, allowLegacyWitnessUtxo: true })
  for (const input of inputs) {
    const { txid, vout: index, address, value } = input
    const isLegacy = encodingOf(input) === EAddressEncodings.P2PKH && !network.forkId
    const spent =
      hasProofs && isLegacy
        ? { nonWitnessUtxo: proofs.get(txid) }
        : { witnessUtxo: { script: addressToScriptPk({ address, network }), amount: readAmount(value) } }
    transaction.addInput({ txid, index, ...spent }, true)
  }
  for (const { address, value, payload } of outputs) {
    const script = payload?.opReturn
      ? buildOpReturnScript(payload.opReturn)
      : addressToScriptPk({ address, network })
    transaction.addOutput({ script, amount: readAmount(value) }, true)
  }
  return transaction
}
