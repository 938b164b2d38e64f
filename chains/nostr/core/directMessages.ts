/*
 * Encrypts and decrypts texts between two keys with AES-CBC. Both ways derive the shared key from
 * one side's private key and the other's public key, so pubkey is the peer's, whichever side
 * calls. An encrypted message is one text: the data, then ?iv= and the IV, both in base64.
 */
import { secp256k1 } from '@noble/curves/secp256k1.js'
import { randomBytes } from '@noble/hashes/utils.js'
import { base64 } from '@scure/base'
import { appCrypto } from '@secret/phrasesAndKeys'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'

// Direct messages by NIP-04.

const { bytesToText, hexToBytes, utf8ToBytes } = bytesHelpers
const { aesCbcDecrypt, aesCbcEncrypt } = appCrypto.aesCbc

/** Both sides of a conversation come to the same one. Of the two points with this x, either will do. */
const getSharedKey = (privateKey: Uint8Array, peer: string): Uint8Array =>
  secp256k1.getSharedSecret(privateKey, hexToBytes(`02${peer}`)).slice(1)

type Conversation = { privateKey: Uint8Array; pubkey: string }

export async function encryptDirectMessage({
  privateKey,
  pubkey,
  plaintext,
}: Conversation & { plaintext: string }): Promise<string> {
  // The key is the same for the whole conversation, so a fresh IV keeps equal messages from giving
  // equal data.
  const iv = randomBytes(16)
  const key = getSharedKey(privateKey, pubkey)
  const data = await aesCbcEncrypt({ iv, key, data: utf8ToBytes(plaintext) })
  return `${base64.encode(data)}?iv=${base64.encode(iv)}`
}

export async function decryptDirectMessage({
  privateKey,
  pubkey,
  ciphertext,
}: Conversation & { ciphertext: string }): Promise<string> {
  // Base64 has no question mark, so the marker can't occur within the data.
  const [data = '', iv] = ciphertext.split('?iv=')
  if (!iv) throw new KelvraLocalError('Not an encrypted direct message')
  const key = getSharedKey(privateKey, pubkey)
  return bytesToText(await aesCbcDecrypt({ iv: base64.decode(iv), key, data: base64.decode(data) }))
}
