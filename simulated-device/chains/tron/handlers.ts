/*
 * Answers Tron's requests for addresses and for signatures of transactions and messages. A
 * transaction is signed over the SHA-256 of its raw bytes, a message over the digest of its text,
 * and both only once the user has confirmed.
 */
import { sha256 } from '@noble/hashes/sha2.js'
import { computeAddress, SigningKey } from 'ethers'
import { toBase58Address } from '@chains/tron/addresses/tronAddress'
import { hashMessage } from '@chains/tron/core/hashMessage'
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { DeviceFailure, type DeviceHandlers, type DeviceKey } from '../../firmware/DeviceSide'
import { createAddressHandler } from '../createAddressHandler'
import { requireText, showMessage } from '../showMessage'
import { describeTransaction } from './describeTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const title = 'Tron'
const curve = 'secp256k1'

/**
 * The account is the 20 bytes of an Ethereum address from the same key. The version byte 41 in
 * front makes them 21, which are then written in base58.
 */
const writeAddress = (publicKey: Uint8Array): string =>
  toBase58Address(`41${hexHelpers.stripHexPrefix(computeAddress(`0x${bytesToHex(publicKey)}`))}`)

/**
 * SigningKey doesn't hash, so callers have to pass a digest of 32 bytes. The result is hex of r, s
 * and the recovery value, 65 bytes in all.
 */
const sign = ({ privateKey }: DeviceKey, digest: Uint8Array | string): string =>
  new SigningKey(privateKey).sign(digest).serialized

export const tronHandlers: DeviceHandlers = {
  TronGetAddress: createAddressHandler({ type: 'TronAddress', title, curve, writeAddress }),

  TronSignTx: async ({ address_n, raw_tx = '' }, device) => {
    const bytes = hexToBytes(raw_tx)
    const key = await device.getKey({ address_n, curve })
    await device.confirm(describeTransaction(bytes))
    return { type: 'TronSignedTx', message: { signature: sign(key, sha256(bytes)) } }
  },

  TronSignMessage: async ({ address_n, message: hex = '', message_type }, device) => {
    // A missing type is refused as well.
    if (message_type !== 'V2') throw new DeviceFailure('Failure_DataError', 'Unknown type of message')
    // The digest is made from the decoded text, so bytes that aren't UTF-8 are refused here
    // instead of being shown as hex.
    const message = requireText(hex)
    const key = await device.getKey({ address_n, curve })
    await device.confirm(showMessage(title, hex))
    const signature = sign(key, hashMessage({ type: EMessageTypesTron.SIGN_MESSAGE_V2, message }))
    return { type: 'TronMessageSignature', message: { signature, address: writeAddress(key.publicKey) } }
  },
}
