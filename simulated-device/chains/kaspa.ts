/*
 * Answers requests for Kaspa addresses and signs plain payments. Both go through the same
 * derivation of key and address, so an input is signed with the key that its address was made
 * from. When signing, the addresses of the inputs also tell which outputs return to the wallet and
 * which are payments to show.
 */
import { schnorr } from '@noble/curves/secp256k1.js'
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { writeAddress, writeScriptAddress } from '@chains/kaspa/addresses/kaspaAddress'
import { getTweakedPrivateKey } from '@chains/kaspa/core/tweakedKey'
import { hashForSigning, SIGHASH_ALL } from '@chains/kaspa/transactions/hashes'
import { sumAmounts, toOutput, type KaspaTx } from '@chains/kaspa/transactions/kaspaTx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure, type DeviceHandlers, type DeviceKey, type DeviceSide } from '../firmware/DeviceSide'
import { confirmAddress } from './createAddressHandler'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const title = 'Kaspa'
const coin = { symbol: 'KAS', decimals: 8 }

/**
 * The tweak is on unless the app turns it off. The address is written from the public key of the
 * final key, so the same path gives different addresses with and without the tweak.
 */
async function getAccount(
  { address_n, use_tweak = true }: MessageOf<'KaspaGetAddress'>,
  device: DeviceSide,
): Promise<{ key: Uint8Array; address: string }> {
  const found: DeviceKey = await device.getKey({ address_n, curve: 'secp256k1' })
  const [privateKey, publicKey] = [found.privateKey, found.publicKey].map(bytesToHex)
  const key = use_tweak ? hexToBytes(getTweakedPrivateKey({ privateKey, publicKey })) : found.privateKey
  return { key, address: writeAddress('key', bytesToHex(schnorr.getPublicKey(key))) }
}

const readOutput = ({ script = '', amount = '0' }: MessageOf<'KaspaTxOutput'> = {}) => ({
  script,
  amount: BigInt(amount),
})

/** Only transactions that the wallet makes: others could be changed after the signature, or wait for a time. */
function readTransaction(fields: MessageOf<'KaspaSignTx'>): KaspaTx {
  // A missing hash type counts as SIGHASH_ALL. Version, lock time and sequence numbers pass if
  // they are missing or zero, and the result leaves them out because they hold nothing more to
  // sign.
  const { version, lock_time, sig_hash_type = SIGHASH_ALL, inputs = [], outputs = [] } = fields
  if (
    version ||
    lock_time ||
    sig_hash_type !== SIGHASH_ALL ||
    inputs.some(({ sequence_number }) => sequence_number)
  ) {
    throw new DeviceFailure('Failure_DataError', 'Not a plain payment')
  }
  return {
    inputs: inputs.map(({ prev_txid: txid = '', prev_index: vout = 0, output }) => ({
      txid,
      vout,
      ...readOutput(output),
    })),
    outputs: outputs.map(readOutput),
  }
}

export const kaspaHandlers: DeviceHandlers = {
  KaspaGetAddress: async (fields, device) => {
    const { address } = await getAccount(fields, device)
    await confirmAddress({ title, address, show_display: fields.show_display }, device)
    return { type: 'KaspaAddress', message: { address } }
  },

  KaspaSignTx: async (fields, device) => {
    const tx = readTransaction(fields)
    // Promise.all keeps the order of the inputs, which the signing below relies on to pair digests
    // with keys.
    const accounts = await Promise.all(
      (fields.inputs ?? []).map(({ address_n }) =>
        getAccount({ address_n, use_tweak: fields.use_tweak }, device),
      ),
    )
    // The amount of 0 is a filler, as only the script is wanted. Outputs with one of these scripts
    // are change and aren't shown as payments.
    const ownScripts = accounts.map(({ address }) => toOutput({ address, amount: 0n }).script)
    const payments = tx.outputs.filter(({ script }) => !ownScripts.includes(script))
    // Change is hidden but still counts in the fee: with 10 KAS in, 7 paid and 2.99 returned, the
    // fee is 0.01 KAS.
    const rows = [
      ...payments.flatMap(({ script, amount }) => [
        { label: 'To', value: writeScriptAddress(script) ?? script },
        { label: 'Amount', value: showCoins(amount, coin) },
      ]),
      { label: 'Fee', value: showCoins(sumAmounts(tx.inputs) - sumAmounts(tx.outputs), coin) },
    ]
    // Coins behind a script do more than pay: so tokens move.
    const isReadable = tx.inputs.every(({ script }) => ownScripts.includes(script))
    await device.confirm(showTransaction(title, rows, { isReadable }))
    // The digest at a position is signed with the key of the input at that position, so the
    // signatures come back in the order of the inputs.
    const signatures = hashForSigning(tx).flatMap((digest, at) => {
      const key = accounts[at]?.key
      return key ? [bytesToHex(schnorr.sign(digest, key))] : []
    })
    return { type: 'KaspaSignedTx', message: { signatures } }
  },
}
