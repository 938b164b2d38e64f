import { CborTag } from '@shared/cbor/cbor'
import type { CborValue } from '@shared/cbor/cbor'

/** Newer transactions, from the Conway era on, mark some lists as sets. */
export function readSet(value: CborValue | undefined): CborValue[] {
  const items = value instanceof CborTag ? value.value : value
  return Array.isArray(items) ? items : []
}
