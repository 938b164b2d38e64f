/*
 * Answers one request of a site about the account's Nostr key and gives back a string. The message
 * is parsed, its fields are checked for the kind of request, and the signer does the work that
 * needs the key. An event goes through buildEvent first, which gives it the account's pubkey and
 * its id. Both kinds of signature are verified against the account's public key before they are
 * handed out, while encrypted and decrypted text is returned as the signer gives it.
 */
import { schnorr } from '@noble/curves/secp256k1.js'
import { ENostrSignType } from '@shared/enums/nostrSignType'
import { KelvraLocalError, NotImplemented, SignedOtherwiseError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { UnsignedMessage } from '@shared/types/unsignedMessage'
import { buildEvent } from './buildEvent'
import type { NostrEvent } from './buildEvent'

/** What only the account's key can do, wherever it is. Keys, hashes and signatures are hex. */
export type NostrSigner = {
  signEvent: (event: NostrEvent) => Promise<string>
  signHash: (hash: string) => Promise<string>
  encrypt: (message: { pubkey: string; plaintext: string }) => Promise<string>
  decrypt: (message: { pubkey: string; ciphertext: string }) => Promise<string>
}

/** Does what a site asks of a key. It comes as JSON, and so does a signed event. */
export async function answerRequest({
  request: { type, message },
  publicKey,
  signer,
}: {
  request: UnsignedMessage
  publicKey: string
  signer: NostrSigner
}): Promise<string> {
  const parsed: unknown = JSON.parse(message)
  // JSON such as null or a bare number has no fields. It becomes an empty object, so that readHash
  // refuses the undefined value instead of the property access failing.
  const fields = isPlainObject(parsed) ? parsed : {}
  const check = (signature: string, hash: string) => {
    if (schnorr.verify(hexToBytes(signature), hexToBytes(hash), hexToBytes(publicKey))) return signature
    throw new SignedOtherwiseError(`The signature isn’t that of ${publicKey}`)
  }
  switch (type) {
    case ENostrSignType.signEvent: {
      const event = buildEvent({ event: fields.event, pubkey: publicKey })
      // What was signed is the event's id, so the signature is checked against that same hash.
      return JSON.stringify({ ...event, sig: check(await signer.signEvent(event), event.id) })
    }
    case ENostrSignType.signSchnorr: {
      const hash = readHash(fields.sigHash)
      return check(await signer.signHash(hash), hash)
    }
    case ENostrSignType.encrypt:
      return signer.encrypt({ pubkey: readHash(fields.pubkey), plaintext: String(fields.plaintext) })
    case ENostrSignType.decrypt:
      return signer.decrypt({ pubkey: readHash(fields.pubkey), ciphertext: String(fields.ciphertext) })
    default:
      throw new NotImplemented()
  }
}

const { hexToBytes } = bytesHelpers

/** Public keys have the same form. */
function readHash(value: unknown): string {
  // Upper case is accepted and lowered, so 64 times "A" comes back as 64 times "a". A "0x" in
  // front or 63 digits is refused.
  if (typeof value === 'string' && /^[\da-f]{64}$/i.test(value)) return value.toLowerCase()
  throw new KelvraLocalError('Not 64 hex digits')
}
