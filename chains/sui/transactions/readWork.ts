import type { Transaction } from '@mysten/sui/transactions'

/** What it calls, with what. Whatever a call touches has another version afterwards. */
export function readWork(tx: Transaction): unknown {
  const { inputs, commands } = tx.getData()
  const values = inputs.map((input) => {
    const { ImmOrOwnedObject: owned, SharedObject: shared, Receiving: received } = input.Object ?? {}
    return (owned ?? shared ?? received ?? input.UnresolvedObject)?.objectId ?? input
  })
  return [values, commands]
}
