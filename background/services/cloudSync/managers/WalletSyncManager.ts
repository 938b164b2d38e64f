/*
 * Syncs the names and avatars of wallets. The base class matches incoming changes to local
 * wallets, passes them through `tellApart`, drops those that `isNamed` finds already done, and
 * hands the rest to `rename` one by one. `tellApart` also renames wallets that no change came for,
 * because a name that arrives may already belong to one of them.
 */
import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { rankTime } from '../../../dbs/local/syncItems/updateCloudSyncPoolItemFn'
import { findFreeWalletName, isWalletNameTaken } from '../../../dbs/local/wallets/walletNames'
import { NamedRecordSyncManager } from './NamedRecordSyncManager'
import type { Naming } from './NamedRecordSyncManager'

const { Wallet } = EVudadCloudSyncDataType

type WalletNaming = Naming<typeof Wallet, RefilledWallet>

export class WalletSyncManager extends NamedRecordSyncManager<typeof Wallet, RefilledWallet> {
  readonly dataType = Wallet

  async buildSyncTargetByDBQuery({ dbRecord: wallet }: { dbRecord: RefilledWallet }) {
    return { dataType: Wallet, targetId: wallet.id, wallet, dbDevice: wallet.associatedDeviceInfo } as const
  }

  /** Each under a name of its own: the question before a wallet is removed tells them apart by nothing else. */
  override async offerNames(wallets: RefilledWallet[]): Promise<void> {
    const db = await this.backgroundApi.localDb.ready
    for (const wallet of wallets) {
      // Read again in each round: the wallet before may have just taken a name that this one must
      // avoid.
      const all = db.getAll({ store: 'Wallet' })
      const name = findFreeWalletName({ wallets: all, wallet, name: wallet.name })
      await super.offerNames([{ ...wallet, name }])
    }
  }

  /**
   * Two phones may give one name to two wallets. The one that was named later gets a number, so that each name means the
   * same wallet on both phones.
   */
  protected override async tellApart(namings: WalletNaming[]): Promise<WalletNaming[]> {
    const db = await this.backgroundApi.localDb.ready
    const given = new Map(namings.map(({ dbRecord, payload }) => [dbRecord.id, payload]))
    const newNames = new Set(
      namings.flatMap(({ dbRecord, payload: { name } }) => (name === dbRecord.name ? [] : name)),
    )
    const records = await this.readRecords()
    // Copies, under the names they would have once the changes are in. `records` keeps the present
    // names for the comparison at the end.
    const wallets = records.map((dbRecord) => ({
      ...dbRecord,
      name: given.get(dbRecord.id)?.name ?? dbRecord.name,
    }))
    const sharing = wallets.filter(({ name }) => newNames.has(name))
    const dated = sharing.map(async (wallet) => {
      const target = await this.buildSyncTargetByDBQuery({ dbRecord: wallet })
      const { key: id } = await this.buildSyncKeyAndPayload({ target })
      const item = id && db.get({ store: 'CloudSyncItem', id })
      // A wallet without a sync item has no date to rank by, so it gets no number here.
      return item ? [{ wallet, id, time: rankTime(item) }] : []
    })
    // The earlier name comes first. Equal times are ordered by item id, so that phones with the
    // same items settle on the same order.
    const byTime = (await Promise.all(dated))
      .flat()
      .toSorted((a, b) => a.time - b.time || (a.id < b.id ? -1 : Number(a.id > b.id)))
    const settled: RefilledWallet[] = []
    for (const { wallet } of byTime) {
      const { name } = wallet
      // With two wallets called `Cash`, the earlier finds `settled` empty and keeps the name; the
      // later finds it taken and becomes `Cash (2)`.
      if (isWalletNameTaken({ wallets: settled, wallet, name })) {
        wallet.name = findFreeWalletName({ wallets, wallet, name })
      }
      settled.push(wallet)
    }
    return records.flatMap((dbRecord, index) => {
      const { name } = wallets[index]
      // A wallet that only lost its name here came without a payload, so one is built from its
      // record.
      const payload = given.get(dbRecord.id) ?? { walletType: dbRecord.type, name }
      return given.has(dbRecord.id) || name !== dbRecord.name
        ? { dbRecord, payload: { ...payload, name } }
        : []
    })
  }

  protected async readRecords() {
    return (await this.backgroundApi.localDb.getWallets()).wallets
  }

  /**
   * `Wallet 1` and `Hidden 2 (3)` count as defaults, `Savings` doesn't. A name taken over from the
   * device is a default too.
   */
  protected override isDefault({ name, associatedDeviceInfo: device }: RefilledWallet): boolean {
    return (
      /^(Wallet|Hidden) \d+( \(\d+\))?$/.test(name) ||
      name === device?.featuresInfo?.label ||
      name === device?.name
    )
  }

  protected isNamed({ dbRecord, payload: { name, avatar } }: Naming<typeof Wallet, RefilledWallet>): boolean {
    // A change without an avatar asks for none. Otherwise the texts are compared, as the same
    // fields may come in another order.
    const hasAvatar = !avatar || stableStringify(avatar) === stableStringify(dbRecord.avatarInfo)
    return dbRecord.name === name && hasAvatar
  }

  protected rename({
    dbRecord: { id: walletId },
    payload: { name, avatar },
  }: Naming<typeof Wallet, RefilledWallet>) {
    const { serviceAccount } = this.backgroundApi
    return serviceAccount.setWalletNameAndAvatar({ walletId, name, avatar, skipSaveLocalSyncItem: true })
  }
}
