import { getAddressDecoder } from '@solana/kit'
import type { Address, LoadedAddresses } from '@solana/kit'
import type { LiteSVM } from 'litesvm'
import type { ReadTransaction } from './readTransaction'

/** A lookup table is a head and then addresses. */
const headSize = 56
const addressSize = 32

/** The addresses that a message names by their place in a lookup table. */
export const loadAddresses = ({
  svm,
  message,
}: {
  svm: LiteSVM
  message: ReadTransaction['message']
}): LoadedAddresses => {
  const lookups = ('addressTableLookups' in message && message.addressTableLookups) || []
  const read = (table: Address, indexes: readonly number[]) => {
    const account = svm.getAccount(table)
    return indexes.flatMap((index) => {
      const start = headSize + addressSize * index
      const isThere = account.exists && account.data.length >= start + addressSize
      return isThere ? getAddressDecoder().decode(account.data, start) : []
    })
  }
  return {
    writable: lookups.flatMap((lookup) => read(lookup.lookupTableAddress, lookup.writableIndexes)),
    readonly: lookups.flatMap((lookup) => read(lookup.lookupTableAddress, lookup.readonlyIndexes)),
  }
}
