/*
 * Reads Tron's signing requests on the simulated device and splits each into a question and a
 * deferred signature. The data type picks the reader; both readers end in one helper that signs a
 * digest with the account's secp256k1 key.
 */
import { sha256 } from '@noble/hashes/sha2.js'
import { computeAddress, SigningKey } from 'ethers'
import { toBase58Address } from '@chains/tron/addresses/tronAddress'
import { hashMessage } from '@chains/tron/core/hashMessage'
import { EAirGapDataTypeTron } from '@shared/airGap/EAirGapDataTypeTron'
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { describeTransaction } from '../../chains/tron/describeTransaction'
import type { Order, ReadOrder, SignerChain } from '../SignerChain'

const title = 'Tron'
const { stripHexPrefix } = hexHelpers

/**
 * Signs the digest as it stands, without hashing it again. The result is r, s and v in a row, 65
 * bytes of hex without 0x.
 */
const signHash = (digest: Uint8Array | string, { key }: Pick<Order, 'key'>) =>
  stripHexPrefix(new SigningKey(key.privateKey).sign(digest).serialized)

function readTransaction({ signData, ...order }: Order): ReadOrder {
  const bytes = bytesHelpers.hexToBytes(signData)
  return {
    question: describeTransaction(bytes),
    // Tron signs the SHA-256 of the raw transaction, which is also its id.
    sign: () => signHash(sha256(bytes), order),
  }
}

function readMessage({ signData, dataType, ...order }: Order): ReadOrder {
  const isText = dataType === EAirGapDataTypeTron.MessageV2
  // A V2 message arrives as hex of its text; otherwise signData is shown and hashed as it came.
  const message = isText ? bytesHelpers.bytesToText(bytesHelpers.hexToBytes(signData)) : signData
  const type = isText ? EMessageTypesTron.SIGN_MESSAGE_V2 : EMessageTypesTron.SIGN_MESSAGE
  return {
    question: { kind: 'message', title, rows: [{ label: 'Message', value: message }] },
    sign: () => signHash(hashMessage({ type, message }), order),
  }
}

export const tron: SignerChain = {
  firstKeys: [{ path: "m/44'/195'/0'" }],
  getAddress: ({ key }) => {
    const address = computeAddress(new SigningKey(key.privateKey))
    // Tron's address has Ethereum's 20 bytes behind the byte 41, so 40 hex digits become 42 before
    // they are encoded.
    return toBase58Address(`41${stripHexPrefix(address)}`)
  },
  read: (order) =>
    order.dataType === EAirGapDataTypeTron.Transaction ? readTransaction(order) : readMessage(order),
}
