import { accountHelpers } from '@shared/accounts/accountHelpers'
import { SEPERATOR } from '@shared/constants/idSeparator'
import type { DBWallet } from '@shared/types/dbWallet'
import type { LocalDatabase, LocalDbTransaction } from '../storage/LocalDatabase'
import { getLiveRecord } from '../storage/readRecords'
import { txRemoveRecords } from '../storage/writeRecords'

/**
 * Removes a wallet with its accounts and its phrase; a device's standard wallet takes the hidden ones along. What was
 * synced of it stays, so that it gets its name back if it is ever added again. Gives the ids of all that lost their
 * accounts.
 */
export const removeWallet = ({
  db,
  walletId,
  isRemoveToMocked = false,
}: {
  db: LocalDatabase
  walletId: string
  /** Keeps the standard wallet as the place under which the hidden ones are listed. */
  isRemoveToMocked?: boolean
}): Promise<string[]> =>
  db.write((tx) => {
    const wallet = getLiveRecord({ tx, name: 'Wallet', id: walletId })
    txRemoveAccounts({ tx, walletId })
    if (isRemoveToMocked) {
      Object.assign(wallet, { isMocked: true, xfp: undefined, firstEvmAddress: undefined })
      return [walletId]
    }
    tx.remove({ store: 'Wallet', id: walletId })
    tx.remove({ store: 'Credential', id: walletId })
    const { associatedDevice } = wallet
    if (!associatedDevice) return [walletId]

    const ofDevice = tx
      .getAll({ store: 'Wallet' })
      .filter((other) => other.associatedDevice === associatedDevice)
    const hidden = ofDevice.filter((other) => isHiddenUnder({ wallet, other }))
    for (const { id } of hidden) {
      txRemoveAccounts({ tx, walletId: id })
      tx.remove({ store: 'Wallet', id })
    }
    if (hidden.length === ofDevice.length) tx.remove({ store: 'Device', id: associatedDevice })
    return [walletId, ...hidden.map(({ id }) => id)]
  })

const isHiddenUnder = ({ wallet, other }: { wallet: DBWallet; other: DBWallet }) =>
  !accountHelpers.isHwHiddenWallet({ wallet }) && other.id.startsWith(wallet.id)

function txRemoveAccounts({ tx, walletId }: { tx: LocalDbTransaction; walletId: string }) {
  for (const name of ['Account', 'IndexedAccount'] as const) {
    const ids = tx.getIds({ store: name }).filter((id) => id.startsWith(walletId + SEPERATOR))
    txRemoveRecords({ tx, name, ids })
  }
}
