import type { LocalDb } from '@background/dbs/local/createLocalDb'
import { txAddSingletonWallets } from '@background/dbs/local/wallets/txAddSingletonWallets'

const stores = [
  'Credential',
  'Wallet',
  'Account',
  'AccountDerivation',
  'IndexedAccount',
  'Device',
  'Address',
  'SignedMessage',
  'SignedTransaction',
  'ConnectedSite',
  'HardwareHomeScreen',
] as const

/** With all that is known of them. Numbers go on, so that no new wallet gets the id of an old one. */
export async function removeAllWallets(localDb: LocalDb): Promise<void> {
  const db = await localDb.ready
  await db.write((tx) => {
    for (const store of stores) tx.clear({ store })
    txAddSingletonWallets({ tx })
  })
}
