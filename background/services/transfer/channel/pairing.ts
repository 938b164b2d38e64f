/*
 * Holds the cryptographic steps by which two devices pair. Each side makes a key pair and derives
 * the shared secret from its own private key and the public key it receives. A proof, which is a
 * constant text encrypted with the pairing code, shows that the sender has the same code. Code,
 * shared secret and user list then go into one cipher for the room.
 */
import { createSyncCipher, decryptAsync, encryptAsync } from '@secret/index'
import type { SyncCipher } from '@secret/index'
import { TRANSFER_VERIFY_STRING } from '@shared/constants/vudad'
import type { TransferRoomUser } from '@shared/endpoints/transferRooms'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { stableStringify } from '@shared/helpers/stableStringify'

const PUBLIC_KEY_LENGTH = 66

type KeyPair = { privateKey: string; publicKey: string }
type Pairing = { roomId: string; pairingCode: string; sharedSecret: string; users: TransferRoomUser[] }

const loadECDHE = async () => (await import('@secret/phrasesAndKeys')).ECDHE

export const createKeyPair = async (): Promise<KeyPair> => (await loadECDHE()).generateECDHEKeyPair()

export async function getSharedSecret({ privateKey }: KeyPair, publicKey: unknown): Promise<string> {
  // The key arrives as unknown, so type and length are checked before it gets to the key exchange.
  if (typeof publicKey !== 'string' || publicKey.length !== PUBLIC_KEY_LENGTH) {
    throw new KelvraLocalError('Invalid server public key format')
  }
  return (await loadECDHE()).getSharedSecret({ privateKey, publicKey })
}

/** Shows the other device that this one knows the code, and the server between them nothing. */
export async function proveCode(pairingCode: string): Promise<string> {
  const data = bytesHelpers.utf8ToBytes(TRANSFER_VERIFY_STRING)
  return bytesHelpers.bytesToHex(await encryptAsync({ data, password: pairingCode, allowRawPassword: true }))
}

export async function isProofOfCode({
  proof,
  pairingCode,
}: {
  proof: string
  pairingCode: string
}): Promise<boolean> {
  const options = { data: proof, password: pairingCode, allowRawPassword: true, ignoreLogger: true }
  // A wrong code may make the decryption reject; that counts as a failed proof and gives false,
  // not an error.
  const plain = await decryptAsync(options).catch(() => undefined)
  return plain !== undefined && bytesHelpers.bytesToText(plain) === TRANSFER_VERIFY_STRING
}

/**
 * Both devices get the same only if they share code, key exchange and list of users. What the server changes on the way
 * is refused.
 */
export function createPairingCipher({
  roomId,
  pairingCode,
  sharedSecret,
  users,
}: Pairing): Promise<SyncCipher> {
  // The users go in as text, so one differing field in the list already gives the devices
  // different ciphers.
  const secret = [pairingCode, sharedSecret, stableStringify(users)].join('--')
  return createSyncCipher({ secret, salt: roomId })
}
