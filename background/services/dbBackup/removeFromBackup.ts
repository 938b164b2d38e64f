import type { LocalDb } from '@background/dbs/local/createLocalDb'

const stores = ['Credential', 'Account', 'IndexedAccount', 'Wallet'] as const

export async function removeFromBackup({
  localDb,
  isRemoved,
}: {
  localDb: LocalDb
  isRemoved: (id: string) => boolean
}): Promise<void> {
  if (!(await localDb.hasBackup())) return
  await localDb.withBackup((backup) =>
    backup.write((tx) => {
      for (const store of stores) {
        for (const id of backup.getIds({ store }).filter(isRemoved)) tx.remove({ store, id })
      }
      for (const { id, accounts } of backup.getAll({ store: 'Wallet' })) {
        const wallet = accounts.some(isRemoved) && tx.get({ store: 'Wallet', id })
        if (wallet) wallet.accounts = accounts.filter((accountId) => !isRemoved(accountId))
      }
    }),
  )
}
