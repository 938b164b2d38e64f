/*
 * Replaces the extended public keys of stored accounts in one write. A key that is missing or
 * empty in the input keeps its stored value.
 */
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txUpdateRecords } from '../storage/writeRecords'

/** Leaves accounts alone that don't have both keys. */
export const updateAccountXpub = ({
  db,
  xpubs,
}: {
  db: LocalDatabase
  /** By account id. */
  xpubs: Record<string, { xpub?: string; xpubSegwit?: string }>
}): Promise<void> =>
  db.write((tx) =>
    txUpdateRecords({
      tx,
      name: 'Account',
      ids: Object.keys(xpubs),
      updater: (account) => {
        const { id, xpub, xpubSegwit } = account
        // Only undefined counts as not having a key; an account with an empty string is still
        // updated.
        if (xpub === undefined || xpubSegwit === undefined) return account
        return Object.assign(account, {
          xpub: xpubs[id].xpub || xpub,
          xpubSegwit: xpubs[id].xpubSegwit || xpubSegwit,
        })
      },
    }),
  )
