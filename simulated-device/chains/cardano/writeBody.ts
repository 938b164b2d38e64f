/*
 * Writes a transaction request as the CBOR body whose hash is signed. writeBody gathers numbered
 * fields, leaves out the absent ones and encodes the rest, with helpers for inputs, outputs and
 * certificates. Keys serve only to turn paths into addresses and key hashes. The bytes must match
 * what the app submits, since a single different byte gives another id and voids the signatures.
 */
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { CardanoTxOutputFormat } from '@hardware-sdk/protocol/numbers'
import { getAddressBytes } from '@chains/ada/addresses/readAddress'
import { writeValue } from '@chains/ada/transactions/writeTx'
import { CborTag, writeCbor, type CborValue } from '@shared/cbor/cbor'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure } from '../../firmware/DeviceSide'
import { buildAddress, buildRewardAddress } from './buildAddress'
import type { CardanoKeys } from './openKeys'
import { hashCredential, writeCertificate } from './writeCertificate'

// Transactions by the CDDL of Cardano's ledger, eras Babbage and Conway.

type Keys = Pick<CardanoKeys, 'getPublicKey'>
type Item = MessageOf<'CardanoTxOutputItem'>

const { hexToBytes } = bytesHelpers
/**
 * Tags of CBOR: the first marks bytes that hold CBOR themselves, the second a set.
 */
const [ENCODED, SET] = [24n, 258n]

/**
 * A unit is the policy id followed directly by the asset's name in hex, so tokens of nested
 * bundles become one flat list.
 */
export const readAssets = ({ token_bundle = [] }: Item) =>
  token_bundle.flatMap(({ policy_id = '', tokens = [] }) =>
    tokens.map(({ asset_name_bytes = '', amount = '0' }) => ({
      unit: policy_id + asset_name_bytes,
      quantity: amount,
    })),
  )

/**
 * Parameters win over text, so the device derives such an address itself.
 */
export const readAddressBytes = (
  { address_parameters, address = '' }: MessageOf<'CardanoTxOutput'>,
  keys: Keys,
): Uint8Array => (address_parameters ? buildAddress(address_parameters, keys) : getAddressBytes(address))

function writeOutput(item: Item, keys: Keys): CborValue {
  const { output = {}, inline_datum, reference_script } = item
  const { amount = '0', datum_hash, format } = output
  const address = readAddressBytes(output, keys)
  const value = writeValue({ amount, assets: readAssets(item) })
  const writeEncoded = (hex: string) => new CborTag(ENCODED, hexToBytes(hex))
  if (format === CardanoTxOutputFormat.MAP) {
    const fields = new Map<CborValue, CborValue>([
      [0n, address],
      [1n, value],
    ])
    // The leading 0 or 1 tells a hash from data written in full. An output has room for one of
    // them, and the hash goes first.
    if (datum_hash) fields.set(2n, [0n, hexToBytes(datum_hash)])
    else if (inline_datum) fields.set(2n, [1n, writeEncoded(inline_datum)])
    if (reference_script) fields.set(3n, writeEncoded(reference_script))
    return fields
  }
  // The array form ends with a datum hash at most. Failing here keeps the device from signing an
  // output that has silently lost its data or script.
  if (inline_datum || reference_script) {
    throw new DeviceFailure('Failure_DataError', 'This form of an output has no room for its data')
  }
  return datum_hash ? [address, value, hexToBytes(datum_hash)] : [address, value]
}

const writeInput = ({ prev_hash = '', prev_index = 0 }: MessageOf<'CardanoTxInput'>): CborValue => [
  hexToBytes(prev_hash),
  BigInt(prev_index),
]

/** What is signed. Its hash is the transaction's id. */
export function writeBody(
  tx: MessageOf<'CardanoSignTx'>,
  { keys, auxiliaryDataHash }: { keys: Keys; auxiliaryDataHash?: Uint8Array },
): Uint8Array {
  const { inputs = [], outputs = [], certificates = [], withdrawals = [], required_signers = [] } = tx
  // Tagged and plain sets are different bytes and so different ids, which is why the request has
  // to say which form it uses.
  const writeSet = (items: CborValue[]): CborValue => (tx.tag_cbor_sets ? new CborTag(SET, items) : items)
  // Absent and empty aren't the same bytes either, so an empty optional set is left out. Inputs
  // and outputs don't pass through here and are written even when empty.
  const writeFilled = (items: CborValue[]) => (items.length > 0 ? writeSet(items) : undefined)
  // Only undefined means absent: a text of 0 is still written as a field.
  const writeNumber = (text: string | undefined) => (text === undefined ? undefined : BigInt(text))
  // The numbers are the keys of the body's map. They stand in rising order, and a Map keeps the
  // order in which it was filled.
  const fields: [bigint, CborValue | undefined][] = [
    [0n, writeSet(inputs.map(writeInput))],
    [1n, outputs.map((item) => writeOutput(item, keys))],
    [2n, BigInt(tx.fee ?? 0)],
    [3n, writeNumber(tx.ttl)],
    [4n, writeFilled(certificates.map((item) => writeCertificate(item, { keys, writeSet })))],
    [
      5n,
      withdrawals.length > 0
        ? new Map(withdrawals.map((item) => [buildRewardAddress(item, keys), BigInt(item.amount ?? 0)]))
        : undefined,
    ],
    [7n, auxiliaryDataHash],
    [8n, writeNumber(tx.validity_interval_start)],
    [11n, tx.script_data_hash ? hexToBytes(tx.script_data_hash) : undefined],
    [13n, writeFilled((tx.collateral_inputs ?? []).map(writeInput))],
    [
      14n,
      writeFilled(
        required_signers.map(({ key_path: path, key_hash }) => hashCredential({ path, key_hash }, keys)),
      ),
    ],
  ]
  // flatMap removes one level of arrays, so the pair is wrapped twice to come out whole.
  const given = fields.flatMap(([field, value]): [CborValue, CborValue][] =>
    value === undefined ? [] : [[field, value]],
  )
  return writeCbor(new Map(given))
}
