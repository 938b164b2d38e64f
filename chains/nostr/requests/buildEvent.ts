import { sha256 } from '@noble/hashes/sha2.js'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'

export type NostrEvent = {
  kind: number
  created_at: number
  tags: unknown[][]
  content: string
  pubkey: string
  id: string
}

/** Takes what a site wants to have signed, and nothing beside it: the rest wouldn't be signed. */
export function buildEvent({ event, pubkey }: { event: unknown; pubkey: string }): NostrEvent {
  const { kind, created_at, tags, content } = isPlainObject(event) ? event : {}
  if (
    typeof kind !== 'number' ||
    typeof created_at !== 'number' ||
    typeof content !== 'string' ||
    !checkAreTags(tags)
  ) {
    throw new KelvraLocalError("Can't serialize event with wrong or missing properties")
  }
  const text = JSON.stringify([0, pubkey, created_at, kind, tags, content])
  const id = bytesHelpers.bytesToHex(sha256(bytesHelpers.utf8ToBytes(text)))
  return { kind, created_at, tags, content, pubkey, id }
}

const checkAreTags = (value: unknown): value is unknown[][] =>
  Array.isArray(value) &&
  value.every((tag) => Array.isArray(tag) && tag.every((item) => typeof item !== 'object'))
