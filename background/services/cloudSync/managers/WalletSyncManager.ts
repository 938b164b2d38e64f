import { EVudadCloudSyncDataType } from '@shared/enums/cloudSyncDataType'
import { stableStringify } from '@shared/helpers/stableStringify'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { findFreeWalletName } from '../../../dbs/local/wallets/walletNames'
import { NamedRecordSyncManager } from './NamedRecordSyncManager'
import type { Naming } from './NamedRecordSyncManager'

const { Wallet } = EVudadCloudSyncDataType

export class WalletSyncManager extends NamedRecordSyncManager<typeof Wallet, RefilledWallet> {
  readonly dataType = Wallet

  async buildSyncTargetByDBQuery({ dbRecord: wallet }: { dbRecord: RefilledWallet }) {
    return { dataType: Wallet, targetId: wallet.id, wallet, dbDevice: wallet.associatedDeviceInfo } as const
  }

  /** Each under a name of its own: the question before a wallet is removed tells them apart by nothing else. */
  override async offerNames(wallets: RefilledWallet[]): Promise<void> {
    const db = await this.backgroundApi.localDb.ready
    for (const wallet of wallets) {
      await super.offerNames([{ ...wallet, name: findFreeWalletName({ db, wallet, name: wallet.name }) }])
    }
  }

  protected async readRecords() {
    return (await this.backgroundApi.localDb.getWallets()).wallets
  }

  protected override isDefault({ name, associatedDeviceInfo: device }: RefilledWallet): boolean {
    return (
      /^(Wallet|Hidden) \d+( \(\d+\))?$/.test(name) ||
      name === device?.featuresInfo?.label ||
      name === device?.name
    )
  }

  protected isNamed({ dbRecord, payload: { name, avatar } }: Naming<typeof Wallet, RefilledWallet>): boolean {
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
