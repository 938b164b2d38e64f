import { foldAddressCase } from '@shared/networks/foldAddressCase'
import type { DecodedTx } from '@shared/types/decodedTx'
import { checkHidesWork } from './checkHidesWork'

/** Whom a transaction calls to do what the wallet can't read. Nothing where it can, or nobody is named. */
export function nameUnreadCall(decodedTx: DecodedTx, encodedTx: unknown): string | undefined {
  const { actions, networkId, to } = decodedTx
  if (!checkHidesWork(decodedTx, encodedTx)) return undefined
  const called = actions.flatMap(({ functionCall, unknownAction }) => functionCall ?? unknownAction ?? [])
  const addresses = called.length > 0 ? called.map((call) => call.to) : [to ?? '']
  if (addresses.includes('')) return undefined
  return [networkId, ...new Set(addresses.map((address) => foldAddressCase({ networkId, address })))].join(
    ' ',
  )
}
