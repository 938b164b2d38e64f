/*
 * Puts each clearing behind the developers' password. The methods all come from one factory, which
 * checks the proof first, then loads the clearings and runs the one it was named for with this
 * service's backgroundApi. A wrong password ends in an error before anything is loaded or erased.
 */
import { KelvraLocalError } from '@shared/errors'
import { isCorrectDevOnlyPassword } from '@shared/helpers/isCorrectDevOnlyPassword'
import type { DevOnlyPassword } from '@shared/helpers/isCorrectDevOnlyPassword'
import { markBackgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type * as clearings from './clearings'

/** Erases one kind of data at a time, for tests that begin anew. Nobody is asked whether they are sure. */
export class ServiceE2E extends ServiceBase {
  /**
   * The name must be an export of the clearings module: a method for anything else doesn't
   * compile.
   */
  private forDevelopers(name: keyof typeof clearings) {
    return markBackgroundMethod(async (proof: DevOnlyPassword): Promise<void> => {
      if (!isCorrectDevOnlyPassword(proof.$$devOnlyPassword)) {
        throw new KelvraLocalError("This needs the developers' password")
      }
      // Imported here and not at the top, where only the types are: the code of the clearings is
      // loaded when one is first run.
      const { [name]: clear } = await import('./clearings')
      await clear(this.backgroundApi)
    })
  }

  clearDiscoveryPageData = this.forDevelopers('clearDiscoveryPageData')
  clearAddressBook = this.forDevelopers('clearAddressBook')
  clearWalletsAndAccounts = this.forDevelopers('clearWalletsAndAccounts')
  clearPassword = this.forDevelopers('clearPassword')
  clearHistoryData = this.forDevelopers('clearHistoryData')
  clearSettings = this.forDevelopers('clearSettings')
}
