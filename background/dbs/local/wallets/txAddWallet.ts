/*
 * Stores a new wallet record inside the caller's transaction. The number comes from the context,
 * the record is filled up with defaults, and a refilled form of it serves as the sync target. The
 * creation then runs through txCreateSynced, which gets one callback to take over a synced name
 * and avatar and one to write the record, the next number and the first account.
 */
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import type { DBWallet } from '@shared/types/dbWallet'
import { txAddHDNextIndexedAccount } from '../accounts/txAddHDNextIndexedAccount'
import { txGetContext, txUpdateContext } from '../context/txContext'
import { getAllDevices } from '../devices/getDevices'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { txAddRecords } from '../storage/writeRecords'
import type { DatabaseCloudSync } from '../syncItems/RecordSyncManager'
import { txCreateSynced } from '../syncItems/txCreateSynced'
import type { AddedWallet } from './buildCreateHDAndHWWalletResult'
import { refillWalletInfo } from './refillWalletInfo'
import { findFreeWalletName } from './walletNames'

type NewWallet = Pick<DBWallet, 'id' | 'type' | 'name'> & Partial<DBWallet>

/** Adds a wallet under the next number, with its first account unless it is a mocked one. */
export async function txAddWallet({
  tx,
  cloudSync,
  wallet,
  hasDefaultName,
}: {
  tx: LocalDbTransaction
  cloudSync: DatabaseCloudSync
  wallet: NewWallet
  hasDefaultName: boolean
}): Promise<AddedWallet> {
  const [{ nextWalletNo }] = txGetContext({ tx })
  // The order matters: given fields win over the defaults, but walletNo comes last, so a caller
  // can't choose the number.
  const record: DBWallet = {
    backuped: false,
    accounts: [],
    nextIds: { accountHdIndex: 0 },
    deprecated: false,
    ...wallet,
    walletNo: nextWalletNo,
  }
  const refilled = refillWalletInfo({ wallet: record, allDevices: getAllDevices({ db: tx }) })
  const wallets = tx.getAll({ store: 'Wallet' })
  return txCreateSynced({
    tx,
    manager: cloudSync.syncManagers.wallet,
    creations: [
      {
        target: {
          dataType: EVudadCloudSyncDataType.Wallet,
          targetId: record.id,
          wallet: refilled,
          dbDevice: refilled.associatedDeviceInfo,
        },
        hasDefaultName,
        // Changes the record in place, because write stores this same object. If "Savings" is
        // synced but another wallet has it, the name becomes "Savings (2)".
        takeOver: ({ name, avatar }) =>
          Object.assign(record, {
            name: name ? findFreeWalletName({ wallets, wallet: record, name }) : record.name,
            avatar: avatar ? JSON.stringify(avatar) : record.avatar,
          }),
      },
    ],
    write: async () => {
      txAddRecords({ tx, name: 'Wallet', records: [record] })
      // Moved on in the same transaction as the record is added: a wallet with number 3 leaves 4
      // as the next one. Mocked wallets use up a number too.
      await txUpdateContext({
        tx,
        updater: (context) => Object.assign(context, { nextWalletNo: nextWalletNo + 1 }),
      })
      const walletId = record.id
      if (record.isMocked) return { walletId }
      const { nextIndex } = await txAddHDNextIndexedAccount({ tx, cloudSync, walletId, onlyAddFirst: true })
      return { walletId, addedHdAccountIndex: nextIndex }
    },
  })
}
