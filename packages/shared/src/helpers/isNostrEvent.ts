import { isPlainObject } from './isPlainObject'

/** What a signature of an event covers, by NIP-01. */
export type NostrEventContent = { kind: number; created_at: number; tags: unknown[][]; content: string }

const areTags = (value: unknown): value is unknown[][] =>
  Array.isArray(value) &&
  value.every((tag) => Array.isArray(tag) && tag.every((item) => typeof item !== 'object'))

/** Whatever else it holds. */
export const isNostrEvent = (value: unknown): value is NostrEventContent =>
  isPlainObject(value) &&
  typeof value.kind === 'number' &&
  typeof value.created_at === 'number' &&
  typeof value.content === 'string' &&
  areTags(value.tags)
