import { ELocalDBStoreNames } from '@background/dbs/local/records/ELocalDBStoreNames'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

/** For imported keys, watched addresses and outside wallets; they come with the database. */
const singletonWallets = 3

export class ServiceOnboarding extends ServiceBase {
  /** Done as soon as the user has any wallet or account. */
  @backgroundMethod()
  async isOnboardingDone(): Promise<{
    accountsCount: number
    indexedAccountsCount: number
    walletsCount: number
    isOnboardingDone: boolean
  }> {
    const [accountsCount, indexedAccountsCount, walletsCount] = await Promise.all([
      this.count(ELocalDBStoreNames.Account),
      this.count(ELocalDBStoreNames.IndexedAccount),
      this.count(ELocalDBStoreNames.Wallet),
    ])
    const isOnboardingDone = accountsCount > 0 || indexedAccountsCount > 0 || walletsCount > singletonWallets
    return { accountsCount, indexedAccountsCount, walletsCount, isOnboardingDone }
  }

  private async count(name: ELocalDBStoreNames): Promise<number> {
    return (await this.backgroundApi.localDb.getRecordsCount({ name })).count
  }
}
