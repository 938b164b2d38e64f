import type { LocalDatabase } from '../storage/LocalDatabase'
import { txAddSingletonWallets } from './txAddSingletonWallets'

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
export const removeAllWallets = ({ db }: { db: LocalDatabase }): Promise<void> =>
  db.write((tx) => {
    for (const store of stores) {
      for (const id of tx.getIds({ store })) tx.remove({ store, id })
    }
    txAddSingletonWallets({ tx })
  })
