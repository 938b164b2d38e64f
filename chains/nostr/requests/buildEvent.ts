import { sha256 } from '@noble/hashes/sha2.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isNostrEvent, type NostrEventContent } from '@shared/helpers/isNostrEvent'

// Events by NIP-01.

export type NostrEvent = NostrEventContent & { pubkey: string; id: string }

/** Takes what a site wants to have signed, and nothing beside it: the rest wouldn't be signed. */
export function buildEvent({ event, pubkey }: { event: unknown; pubkey: string }): NostrEvent {
  if (!isNostrEvent(event)) {
    throw new KelvraLocalError("Can't serialize event with wrong or missing properties")
  }
  const { kind, created_at, tags, content } = event
  const text = JSON.stringify([0, pubkey, created_at, kind, tags, content])
  const id = bytesHelpers.bytesToHex(sha256(bytesHelpers.utf8ToBytes(text)))
  return { kind, created_at, tags, content, pubkey, id }
}
