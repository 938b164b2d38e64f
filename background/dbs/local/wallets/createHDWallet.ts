/*
 * Creates a phrase wallet in one transaction: it takes the next number from the context, stores
 * the encrypted phrase under the new wallet id, advances the number and adds the wallet record.
 * The result is then read back from the database for the caller.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { WALLET_TYPE_HD } from '@shared/constants/walletTypes'
import type { WalletAvatarInfo } from '@shared/types/walletAvatarInfo'
import { txGetContext, txUpdateContext } from '../context/txContext'
import { writeEncrypted } from '../context/writeEncrypted'
import type { LocalDatabase } from '../storage/LocalDatabase'
import { txAddRecords } from '../storage/writeRecords'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { buildCreateHDAndHWWalletResult } from './buildCreateHDAndHWWalletResult'
import type { CreatedWallet } from './CreatedWallet'
import { txAddWallet } from './txAddWallet'

/** Stores a wallet with its phrase and its first account. */
export async function createHDWallet({
  db,
  cloudSync,
  password,
  rs,
  name,
  avatar,
  backuped = false,
  walletHash,
  walletXfp,
}: {
  db: LocalDatabase
  cloudSync: DatabaseCloudSync
  password: string
  /** The phrase, encrypted under the password. */
  rs: string
  name?: string
  avatar?: WalletAvatarInfo
  backuped?: boolean
  walletHash?: string
  walletXfp?: string
}): Promise<CreatedWallet> {
  const added = await writeEncrypted({
    db,
    password,
    // The phrase arrives encrypted already, so it is handed over as it is; encrypting it here
    // would wrap it twice.
    encrypt: () => rs,
    write: async ({ tx, credential }) => {
      // Reading and advancing the counter in the same transaction keeps two wallets from sharing
      // an id. With nextHD 3, the default name is "Wallet 3" and the context moves on to 4.
      const [{ nextHD }] = txGetContext({ tx })
      const id = accountHelpers.buildHdWalletId({ nextHD })
      txAddRecords({ tx, name: 'Credential', records: [{ id, credential }] })
      await txUpdateContext({ tx, updater: (context) => Object.assign(context, { nextHD: nextHD + 1 }) })
      const defaultName = `Wallet ${nextHD}`
      const wallet = {
        id,
        type: WALLET_TYPE_HD,
        name: name || defaultName,
        avatar: avatar && JSON.stringify(avatar),
        backuped,
        hash: walletHash || undefined,
        xfp: walletXfp || undefined,
      } as const
      // A name typed by the user that equals the default counts as the default too.
      return txAddWallet({ tx, cloudSync, wallet, hasDefaultName: wallet.name === defaultName })
    },
  })
  return buildCreateHDAndHWWalletResult({ db, ...added })
}
