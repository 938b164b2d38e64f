import type { AddressBookItem } from '@shared/types/addressBookItem'

type Fields = Partial<AddressBookItem>

/** What the user has changed, and nothing else: another device may have corrected the memo meanwhile. */
export function pickChanges({ fields, stored = {} }: { fields: Fields; stored?: Fields }): Fields {
  const before = new Map<string, unknown>(Object.entries(stored))
  return Object.fromEntries(Object.entries(fields).filter(([name, value]) => value !== before.get(name)))
}
