/*
 * Writes Nervos addresses and signs transactions that arrive in one piece. The outputs are read
 * from the raw bytes, those that return to the signer's own lock are dropped, and the rest is
 * shown. What gets signed is a hash over the transaction's hash and the witness bytes from the
 * app.
 */
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { signRecoverable } from '@chains/base/core/signRecoverable'
import { createKeyLock, writeAddress, writeKeyAddress } from '@chains/ckb/addresses/ckbAddress'
import { readTokenAmount } from '@chains/ckb/cells/tokens'
import { hash, hashKey } from '@chains/ckb/core/hash'
import { isSameScript } from '@chains/ckb/transactions/ckbTx'
import type { CkbPart } from '@chains/ckb/transactions/composeTx'
import { readOutputs } from '@chains/ckb/transactions/readOutputs'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure, type DeviceHandlers, type Question } from '../firmware/DeviceSide'
import { createAddressHandler } from './createAddressHandler'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const title = 'Nervos CKB'
const curve = 'secp256k1'
const coin = { symbol: 'CKB', decimals: 8 }

/**
 * Both handlers call this before they fetch a key or write an address for the request, so another
 * network, or none, ends in a failure.
 */
function checkNetwork({ network }: Pick<MessageOf<'NervosSignTx'>, 'network'>): void {
  if (network !== 'ckb') throw new DeviceFailure('Failure_DataError', `Unknown network: ${network}`)
}

/**
 * An output with a token gets rows for its units and its token, and still the CKB that it holds: a
 * capacity of 100000000 is 1 CKB.
 */
function describe({ lock, type, data, capacity }: CkbPart): Question['rows'] {
  const held = readTokenAmount({ type, data })
  return [
    { label: 'To', value: writeAddress(lock) },
    ...(type && held !== undefined
      ? [
          { label: 'Units of the token', value: String(held) },
          { label: 'Token', value: type.args },
        ]
      : []),
    { label: 'Amount', value: showCoins(capacity, coin) },
  ]
}

export const nervosHandlers: DeviceHandlers = {
  NervosGetAddress: createAddressHandler({
    type: 'NervosAddress',
    title,
    curve,
    writeAddress: (publicKey, asked) => {
      checkNetwork(asked)
      return writeKeyAddress(bytesToHex(publicKey))
    },
  }),
  NervosSignTx: async (fields, device) => {
    checkNetwork(fields)
    const { address_n, data_initial_chunk = '', data_length, witness_buffer = '' } = fields
    const rawTx = hexToBytes(data_initial_chunk)
    // Nothing asks for further chunks here, so the first one must hold all the bytes that
    // data_length announces. A missing length is refused too.
    if (rawTx.length !== data_length)
      throw new DeviceFailure('Failure_DataError', 'Not the whole transaction')
    const { privateKey: key, publicKey } = await device.getKey({ address_n, curve })
    // The lock that belongs to the signing key. Outputs with it are change, so they are neither
    // shown nor checked for readability.
    const ownLock = createKeyLock(hashKey(publicKey))
    const payments = readOutputs(rawTx).filter(({ lock }) => !isSameScript(lock, ownLock))
    // A payment is readable if it has no type script, or one whose token amount can be read. A
    // single other output makes the whole transaction unreadable.
    const isReadable = payments.every(
      ({ type, data }) => !type || readTokenAmount({ type, data }) !== undefined,
    )
    // The app doesn't tell what the coins are worth that are spent.
    const rows = [...payments.flatMap(describe), { label: 'Fee', value: 'Unknown to this device' }]
    await device.confirm(showTransaction(title, rows, { isReadable }))
    const digest = hash(hash(rawTx), hexToBytes(witness_buffer))
    return { type: 'NervosSignedTx', message: { signature: bytesToHex(signRecoverable({ digest, key })) } }
  },
}
