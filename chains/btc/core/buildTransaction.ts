import { Transaction } from '@scure/btc-signer'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { BtcEncodedTx, BtcTxInput } from '@shared/types/btcEncodedTx'
import { addressToScriptPk, validateBtcAddress } from '../sdk/addresses'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { buildOpReturnScript } from '../sdk/buildOpReturnScript'
import { readPreviousTx } from './readPreviousTx'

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
    transaction.addInput({ txid, index, ...findSpentOutput({ network, input, previousTxs }) }, true)
  }
  for (const { address, value, payload } of outputs) {
    const script = payload?.opReturn
      ? buildOpReturnScript(payload.opReturn)
      : addressToScriptPk({ address, network })
    transaction.addOutput({ script, amount: readAmount(value) }, true)
  }
  return transaction
}

/**
 * A legacy signature doesn't cover what a coin is worth: if a server names too little, the rest is lost as a fee. So the
 * value is read where it was paid. All other signatures are worthless with a wrong value.
 */
function findSpentOutput({
  network,
  input: { txid, vout, address, value },
  previousTxs,
}: {
  network: BtcForkNetwork
  input: BtcTxInput
  previousTxs: Record<string, string>
}) {
  const amount = readAmount(value)
  const isLegacy = validateBtcAddress({ network, address }).encoding === EAddressEncodings.P2PKH
  if (!isLegacy || network.forkId) {
    return { witnessUtxo: { script: addressToScriptPk({ address, network }), amount } }
  }
  const rawTx = previousTxs[txid]
  if (!rawTx) throw new KelvraLocalError(`The transaction that paid ${address} is missing: ${txid}`)
  const nonWitnessUtxo = readPreviousTx(bytesHelpers.hexToBytes(rawTx))
  if (nonWitnessUtxo.outputs[vout]?.amount !== amount) {
    throw new KelvraLocalError(`The coin of ${txid} isn't worth ${value}`)
  }
  return { nonWitnessUtxo }
}
