/*
 * Writes NEAR addresses and signs transactions. The raw bytes are decoded to show the recipient
 * and the actions, and after the confirmation the SHA-256 hash of the same bytes is signed.
 */
import type { Action } from '@near-js/transactions'
import { ed25519 } from '@noble/curves/ed25519.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { base64 } from '@scure/base'
import { readArgs } from '@chains/near/actions/readArgs'
import { deserializeTransaction } from '@chains/near/transactions/encodedTx'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceHandlers, Question } from '../firmware/DeviceSide'
import { createAddressHandler } from './createAddressHandler'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const title = 'NEAR'
const coin = { symbol: 'NEAR', decimals: 24 }

/** Of tokens. What other calls do, only their contract knows. */
const knownCalls = ['ft_transfer', 'storage_deposit']

/**
 * An action that is neither a transfer nor a call has no method name, and the empty text isn't in
 * the list, so it counts as unreadable.
 */
const checkIsReadable = ({ transfer, functionCall }: Action): boolean =>
  Boolean(transfer) || knownCalls.includes(functionCall?.methodName ?? '')

/**
 * Arguments are written as JSON, so texts keep their quotes and nested values stay visible. Other
 * kinds of action give no rows, and the check above marks the transaction as unreadable for them.
 */
function describe({ transfer, functionCall }: Action): Question['rows'] {
  if (transfer) return [{ label: 'Amount', value: showCoins(transfer.deposit, coin) }]
  if (!functionCall) return []
  const { methodName, args, deposit } = functionCall
  return [
    { label: 'Call', value: methodName },
    ...Object.entries(readArgs(args)).map(([label, value]) => ({ label, value: JSON.stringify(value) })),
    { label: 'Amount', value: showCoins(deposit, coin) },
  ]
}

export const nearHandlers: DeviceHandlers = {
  NearGetAddress: createAddressHandler({
    type: 'NearAddress',
    title,
    curve: 'ed25519',
    writeAddress: bytesToHex,
  }),
  NearSignTx: async ({ address_n, raw_tx = '' }, device) => {
    const bytes = hexToBytes(raw_tx)
    // The message carries hex but the decoder takes base64, so the bytes are encoded again.
    const { actions, receiverId } = deserializeTransaction(base64.encode(bytes))
    const { privateKey } = await device.getKey({ address_n, curve: 'ed25519' })
    const rows = [{ label: 'To', value: receiverId }, ...actions.flatMap(describe)]
    await device.confirm(showTransaction(title, rows, { isReadable: actions.every(checkIsReadable) }))
    const signature = bytesToHex(ed25519.sign(sha256(bytes), privateKey))
    return { type: 'NearSignedTx', message: { signature } }
  },
}
