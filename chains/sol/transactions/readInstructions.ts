import { getAddressDecoder } from '@solana/kit'
import type { LoadedAddresses } from '@solana/kit'
import { KelvraLocalError } from '@shared/errors'
import type { ClientSol } from '../client/ClientSol'
import { listInstructions } from './message'
import type { SolanaInstruction, SolanaMessage } from './message'

/** A lookup table is a head and then addresses, as the Address Lookup Table program keeps them. */
const headSize = 56
const addressSize = 32

type Asked = { client: Pick<ClientSol, 'getAccountBytes'>; message: SolanaMessage }

/** The accounts that the message names by their place in a lookup table. */
export async function loadAccounts({ client, message }: Asked): Promise<LoadedAddresses> {
  const lookups = ('addressTableLookups' in message && message.addressTableLookups) || []
  const tables = await Promise.all(
    lookups.map(async ({ lookupTableAddress: table, writableIndexes, readonlyIndexes }) => {
      const bytes = (await client.getAccountBytes({ address: table })) ?? new Uint8Array()
      const read = (index: number) => {
        const start = headSize + addressSize * index
        if (bytes.length >= start + addressSize) return getAddressDecoder().decode(bytes, start)
        throw new KelvraLocalError(`The lookup table ${table} has no address ${index}`)
      }
      return { writable: writableIndexes.map(read), readonly: readonlyIndexes.map(read) }
    }),
  )
  return {
    writable: tables.flatMap(({ writable }) => writable),
    readonly: tables.flatMap(({ readonly }) => readonly),
  }
}

/** The instructions with all their accounts. */
export async function readInstructions(asked: Asked): Promise<SolanaInstruction[]> {
  const { writable, readonly } = await loadAccounts(asked)
  return listInstructions(asked.message, [...writable, ...readonly])
}
