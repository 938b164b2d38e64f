import { Transaction } from '@scure/btc-signer'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraLocalError } from '@shared/errors'
import type { BtcEncodedTx, BtcTxInput } from '@shared/types/btcEncodedTx'
import { addressToScriptPk, validateBtcAddress } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { buildOpReturnScript } from '../sdk/buildOpReturnScript'
import { findPreviousTx } from './findPreviousTx'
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
}

/**
 * The transaction that gets signed. What its coins are worth beyond its outputs goes to a miner, so that must be the fee
 * that was confirmed.
 */
export function buildTransaction({ network, encodedTx, previousTxs = {} }: Params): Transaction {
  const { inputs, outputs, fee } = encodedTx
  const left = sum(inputs) - sum(outputs)
  if (left !== readAmount(fee)) throw new KelvraLocalError(`The fee would be ${left}, not ${fee}`)
  const transaction = new Transaction({ allowUnknownOutputs: true })
  for (const input of inputs) {
    const { txid, vout: index } = input
    transaction.addInput(
      { txid, index, ...findSpentOutput({ network, input, coinCount: inputs.length, previousTxs }) },
      true,
    )
  }
  for (const { address, value, payload } of outputs) {
    const script = payload?.opReturn
      ? buildOpReturnScript(payload.opReturn)
      : addressToScriptPk({ address, network })
    transaction.addOutput({ script, amount: readAmount(value) }, true)
  }
  return transaction
}

/** With what the coin is worth, so that the fee is the one that was confirmed. */
function findSpentOutput({
  network,
  input,
  coinCount,
  previousTxs,
}: {
  network: BtcForkNetwork
  input: BtcTxInput
  coinCount: number
  previousTxs: Record<string, string>
}) {
  const { address, value } = input
  const { encoding } = validateBtcAddress({ network, address })
  const witnessUtxo = { script: addressToScriptPk({ address, network }), amount: readAmount(value) }
  if (!needsPreviousTx({ encoding, coinCount, network })) return { witnessUtxo }
  const nonWitnessUtxo = findPreviousTx({ input, previousTxs })
  return encoding === EAddressEncodings.P2PKH && !network.forkId ? { nonWitnessUtxo } : { witnessUtxo }
}
