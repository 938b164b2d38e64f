/*
 * Shows an Algorand transaction as rows and signs it with the ed25519 key of the given path. The
 * raw bytes are decoded once, and both the rows and the signed bytes come from that one object.
 * Signing waits until the owner has confirmed.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { base64 } from '@scure/base'
import { decodeUnsignedTransaction, encodeAddress, type Transaction } from 'algosdk'
import { MAINNET_GENESIS_HASH } from '@chains/algo/core/genesisHash'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceHandlers, Question } from '../firmware/DeviceSide'
import { createAddressHandler } from './createAddressHandler'
import { showMessage } from './showMessage'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const title = 'Algorand'
const curve = 'ed25519'
const coin = { symbol: 'ALGO', decimals: 6 }

function describeTransaction(tx: Transaction): Question {
  const { payment, assetTransfer, genesisHash, genesisID, note, rekeyTo, fee } = tx
  // Stays undefined for other types, such as application calls. Those still show their note, fee
  // and new owner, but are marked as not readable.
  const moved = payment ?? assetTransfer
  // Closing or rekeying can give away far more than the amount, so each gets a row of its own. An
  // asset's amount stays in bare units, because the transaction doesn't carry the asset's
  // decimals.
  const rows = [
    ...(moved ? [{ label: 'To', value: moved.receiver.toString() }] : []),
    ...(payment ? [{ label: 'Amount', value: showCoins(payment.amount, coin) }] : []),
    ...(assetTransfer
      ? [
          { label: 'Units of the asset', value: String(assetTransfer.amount) },
          { label: 'Asset', value: String(assetTransfer.assetIndex) },
        ]
      : []),
    ...(assetTransfer?.assetSender
      ? [{ label: 'Taken from', value: assetTransfer.assetSender.toString() }]
      : []),
    ...(moved?.closeRemainderTo
      ? [{ label: 'All the rest goes to', value: moved.closeRemainderTo.toString() }]
      : []),
    ...(rekeyTo ? [{ label: 'Gives the account to', value: rekeyTo.toString() }] : []),
    ...(note.length > 0 ? showMessage(title, bytesToHex(note)).rows : []),
    { label: 'Fee', value: showCoins(fee, coin) },
  ]
  // The hash decides whether this is the main network. The genesisID is only a name, used to label
  // the others.
  const isMainnet = genesisHash && base64.encode(genesisHash) === MAINNET_GENESIS_HASH
  const network = isMainnet ? title : `${title}: ${genesisID ?? 'another network'}`
  return showTransaction(network, rows, { isReadable: moved !== undefined })
}

export const algorandHandlers: DeviceHandlers = {
  AlgorandGetAddress: createAddressHandler({
    type: 'AlgorandAddress',
    title,
    curve,
    writeAddress: encodeAddress,
  }),
  AlgorandSignTx: async ({ address_n, raw_tx = '' }, device) => {
    const tx = decodeUnsignedTransaction(hexToBytes(raw_tx))
    const { privateKey } = await device.getKey({ address_n, curve })
    await device.confirm(describeTransaction(tx))
    // What gets signed isn't raw_tx itself: bytesToSign puts the tag TX before the encoded
    // transaction, as Algorand requires.
    const signature = bytesToHex(ed25519.sign(tx.bytesToSign(), privateKey))
    return { type: 'AlgorandSignedTx', message: { signature } }
  },
}
