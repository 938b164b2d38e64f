/*
 * Binds the wallet functions to one database: the methods wait for this.ready and hand the opened
 * database on, and those that create or rename a wallet hand on cloudSync too. Caller arguments
 * are spread first, so the database given here takes precedence. Beside the stored records there
 * is one piece of state in memory, the tempWallets set: creating, removing and changing the
 * temporary flag update it, and getWallets reads it through isTempWalletRemoved. Changes to plain
 * fields meet in the private updateWallets, which takes partial records keyed by wallet id.
 */
import type { DBWallet } from '@shared/types/dbWallet'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { LocalDbDevicesBase } from '../devices/LocalDbDevicesBase'
import { copyRecord } from '../storage/copyRecord'
import type { OperationArgs } from '../storage/OperationArgs'
import { buildHwWalletId } from './buildHwWalletId'
import { createHDWallet } from './createHDWallet'
import { createHwWallet } from './createHwWallet'
import type { NewHardwareWallet } from './createHwWallet'
import { createQrWallet } from './createQrWallet'
import { getHwWalletsInSameDevice, getWalletsByXfp } from './findWallets'
import { getWallet, getWalletSafe } from './getWallet'
import { getWalletBySyncPayload } from './getWalletBySyncPayload'
import type { WalletSyncPayload } from './getWalletBySyncPayload'
import { getWallets } from './getWallets'
import type { WalletListOptions } from './getWallets'
import { fixHiddenWalletName, getParentWalletOfHiddenWallet } from './hiddenWallets'
import { refillWalletInfo } from './refillWalletInfo'
import { removeWallet } from './removeWallet'
import { setWalletNameAndAvatar } from './setWalletNameAndAvatar'
import { txGetWallet, txUpdateWallet, updateWallets } from './updateWallets'

type ById = { walletId: string }

export class LocalDbWalletsBase extends LocalDbDevicesBase {
  /** Those that were made since the app started. Temporary wallets are seen no longer than that. */
  private readonly tempWallets = new Set<string>()

  /**
   * A temporary wallet stored by an earlier run still has its flag but is missing from the set, so
   * it counts as removed while its record exists. Being an arrow function, it keeps its this when
   * getWallets takes it off the instance.
   */
  isTempWalletRemoved = ({ wallet }: { wallet: DBWallet }): boolean =>
    Boolean(wallet.isTemp) && !this.tempWallets.has(wallet.id)

  /**
   * Gives the stored records without refilling or filtering, so temporary wallets that getWallets
   * leaves out are included here.
   */
  async getAllWallets(): Promise<{ wallets: DBWallet[] }> {
    const db = await this.ready
    return { wallets: db.getAll({ store: 'Wallet' }).map(copyRecord) }
  }

  async getWallet({ walletId }: ById): Promise<RefilledWallet> {
    // Inside the method this name means the imported function, not the method itself, so there is
    // no recursion. The same holds for the other methods that share a name with their import.
    return getWallet({ db: await this.ready, walletId })
  }

  async getWalletSafe({ walletId }: ById): Promise<RefilledWallet | undefined> {
    return getWalletSafe({ db: await this.ready, walletId })
  }

  async getWallets(options: WalletListOptions = {}) {
    const { isTempWalletRemoved } = this
    return getWallets({ ...options, db: await this.ready, isTempWalletRemoved })
  }

  /** Whatever comes from the sync, it finds a wallet or it doesn't. */
  async getWalletBySyncPayload({ payload }: { payload?: WalletSyncPayload }) {
    try {
      const { wallets } = await this.getWallets()
      // The await must stay: a promise returned without it would reject after the try block was
      // left, and the caller would get the error instead of undefined.
      return await getWalletBySyncPayload({ db: await this.ready, wallets, payload })
    } catch {
      return undefined
    }
  }

  async getParentWalletOfHiddenWallet(args: OperationArgs<typeof getParentWalletOfHiddenWallet>) {
    return getParentWalletOfHiddenWallet({ ...args, db: await this.ready })
  }

  async fixHiddenWalletName(args: OperationArgs<typeof fixHiddenWalletName>) {
    return fixHiddenWalletName({ ...args, db: await this.ready })
  }

  async _getHwWalletsInSameDevice(args: OperationArgs<typeof getHwWalletsInSameDevice>) {
    return getHwWalletsInSameDevice({ ...args, db: await this.ready })
  }

  /** The device's standard wallets that sign on the device itself. */
  async getNormalHwWalletInSameDevice(args: { associatedDevice: string; excludeMocked?: boolean }) {
    return this._getHwWalletsInSameDevice({ ...args, type: 'hw', excludeHwHidden: true })
  }

  async getWalletsByXfp(args: OperationArgs<typeof getWalletsByXfp>) {
    return getWalletsByXfp({ ...args, db: await this.ready })
  }

  async buildHwWalletId(args: OperationArgs<typeof buildHwWalletId>) {
    return buildHwWalletId({ ...args, db: await this.ready })
  }

  async createHDWallet(args: OperationArgs<typeof createHDWallet>) {
    return createHDWallet({ ...args, db: await this.ready, cloudSync: this.cloudSync })
  }

  async createHwWallet(args: NewHardwareWallet) {
    const created = await createHwWallet({ ...args, db: await this.ready, cloudSync: this.cloudSync })
    // Must follow the write, since the id is settled only there. Without this entry a new
    // temporary wallet would be missing from getWallets at once. The flag is read from the stored
    // wallet, not from defaultIsTemp.
    if (created.wallet.isTemp) this.tempWallets.add(created.wallet.id)
    return created
  }

  async createQrWallet(args: OperationArgs<typeof createQrWallet>) {
    return createQrWallet({ ...args, db: await this.ready, cloudSync: this.cloudSync })
  }

  async removeWallet(args: OperationArgs<typeof removeWallet>): Promise<string[]> {
    // The result also names hidden wallets that went along with their parent, so their entries
    // leave the set too.
    const walletIds = await removeWallet({ ...args, db: await this.ready })
    for (const walletId of walletIds) this.tempWallets.delete(walletId)
    return walletIds
  }

  async setWalletNameAndAvatar(args: OperationArgs<typeof setWalletNameAndAvatar>) {
    return setWalletNameAndAvatar({ ...args, db: await this.ready, cloudSync: this.cloudSync })
  }

  async updateWalletOrder({ walletId, walletOrder }: ById & { walletOrder?: number }): Promise<void> {
    await this.updateWallets({ [walletId]: { walletOrderSaved: walletOrder } })
  }

  async updateWalletsHashAndXfp(changes: Record<string, { hash?: string; xfp?: string }>): Promise<void> {
    await this.updateWallets(changes)
  }

  async updateWalletsBackupStatus(flags: Record<string, { isBackedUp?: boolean }>): Promise<void> {
    const changes: Record<string, Partial<DBWallet>> = {}
    // The callers' isBackedUp is stored under the field name backuped, which getWallets checks for
    // HD wallets.
    for (const walletId in flags) changes[walletId] = { backuped: flags[walletId].isBackedUp }
    await this.updateWallets(changes)
  }

  async setWalletDeprecated({ walletId, isDeprecated }: ById & { isDeprecated: boolean }): Promise<void> {
    const wallet = await this.getWalletSafe({ walletId })
    // An unknown wallet is passed over silently, and an unchanged flag causes no write. A wallet
    // with no flag yet is still written when false is asked for, as undefined differs from false.
    if (!wallet || wallet.deprecated === isDeprecated) return
    await this.updateWallets({ [walletId]: { deprecated: isDeprecated } })
  }

  async setWalletTempStatus({
    walletId,
    isTemp,
    hideImmediately = false,
  }: ById & { isTemp: boolean; hideImmediately?: boolean }): Promise<void> {
    await this.updateWallets({ [walletId]: { isTemp } })
    // The set decides visibility only while isTemp is true. With isTemp true and hideImmediately,
    // the wallet drops out of getWallets now; without it, the wallet stays listed until the set is
    // lost with the process.
    if (hideImmediately) this.tempWallets.delete(walletId)
    else this.tempWallets.add(walletId)
  }

  async clearQrWalletAirGapAccountKeys({ walletId }: ById): Promise<void> {
    const db = await this.ready
    // Only the exported keys go; the fingerprint stays. The next createQrWallet call therefore
    // still checks the seed, but has no earlier keys to compare or merge with.
    const updater = (wallet: DBWallet) => Object.assign(wallet, { airGapAccountsInfoRaw: undefined })
    await db.write((tx) => txUpdateWallet({ tx, walletId, updater }))
  }

  txGetWallet = txGetWallet
  txUpdateWallet = txUpdateWallet
  refillWalletInfo = refillWalletInfo

  private async updateWallets(changes: Record<string, Partial<DBWallet>>): Promise<void> {
    await updateWallets({ db: await this.ready, changes })
  }
}
