import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraLocalError } from '@shared/errors'
import { isCorrectDevOnlyPassword } from '@shared/helpers/isCorrectDevOnlyPassword'
import type { DevOnlyPassword } from '@shared/helpers/isCorrectDevOnlyPassword'
import { markBackgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { clearAddressBook } from './clearAddressBook'
import { clearDiscoveryPageData } from './clearDiscoveryPageData'
import { clearHistoryData } from './clearHistoryData'
import { clearPassword } from './clearPassword'
import { clearSettings } from './clearSettings'
import { clearWalletsAndAccounts } from './clearWalletsAndAccounts'

/** Erases one kind of data at a time, for tests that begin anew. Nobody is asked whether they are sure. */
export class ServiceE2E extends ServiceBase {
  private forDevelopers(clear: (backgroundApi: BackgroundApi) => Promise<void>) {
    return markBackgroundMethod(async (proof: DevOnlyPassword): Promise<void> => {
      if (!isCorrectDevOnlyPassword(proof.$$devOnlyPassword)) {
        throw new KelvraLocalError("This needs the developers' password")
      }
      await clear(this.backgroundApi)
    })
  }

  clearDiscoveryPageData = this.forDevelopers(clearDiscoveryPageData)
  clearAddressBook = this.forDevelopers(clearAddressBook)
  clearWalletsAndAccounts = this.forDevelopers(clearWalletsAndAccounts)
  clearPassword = this.forDevelopers(clearPassword)
  clearHistoryData = this.forDevelopers(clearHistoryData)
  clearSettings = this.forDevelopers(clearSettings)
}
