import { memoize } from '@shared/helpers/memoize'
import { backgroundMethod, markBackgroundMethod } from '../../api/backgroundMethod'
import { checkDeveloperMode } from '../../api/checkDeveloperMode'
import { ServiceBase } from '../../api/ServiceBase'
import type { Demos } from './Demos'

/** What developers try by hand. It works with the wallets that are on the phone. */
export class ServiceDemo extends ServiceBase {
  private readonly load = memoize(async (): Promise<Demos> => {
    const module = await import('./Demos')
    return new module.Demos({ backgroundApi: this.backgroundApi })
  })

  /** A site may know the way to a developers' page: without developer mode, nothing happens there. */
  private forDevelopers<Args extends unknown[], Result>(pick: (demos: Demos) => (...args: Args) => Result) {
    return markBackgroundMethod(async (...args: Args): Promise<Awaited<Result>> => {
      await checkDeveloperMode()
      return await pick(await this.load())(...args)
    })
  }

  demoSend = this.forDevelopers((demos) => demos.demoSend)
  demoBuildDecodedTx = this.forDevelopers((demos) => demos.demoBuildDecodedTx)
  demoEvmPersonalSign = this.forDevelopers((demos) => demos.demoEvmPersonalSign)
  demoExternalAccountPersonalSign = this.forDevelopers((demos) => demos.demoExternalAccountPersonalSign)
  _testExternalAccountPersonalSign = this.forDevelopers((demos) => demos._testExternalAccountPersonalSign)
  addMultipleWatchingAccounts = this.forDevelopers((demos) => demos.addMultipleWatchingAccounts)
  demoHwGetBtcPublicKeysByLoop = this.forDevelopers((demos) => demos.demoHwGetBtcPublicKeysByLoop)
  demoHwGetAllNetworkAddresses = this.forDevelopers((demos) => demos.demoHwGetAllNetworkAddresses)
  demoAddDappConnectedHistoryRecords = this.forDevelopers((demos) => demos.demoAddDappConnectedHistoryRecords)
  demoAddBrowserHistoryRecords = this.forDevelopers((demos) => demos.demoAddBrowserHistoryRecords)
  clearQrWalletAirGapAccountKeys = this.forDevelopers((demos) => demos.clearQrWalletAirGapAccountKeys)
  demoGetDbContext = this.forDevelopers((demos) => demos.demoGetDbContext)
  demoDbUpdateUUID = this.forDevelopers((demos) => demos.demoDbUpdateUUID)
  demoTestTransactionAutoCommit = this.forDevelopers((demos) => demos.demoTestTransactionAutoCommit)
  getAppCryptoTestEmoji = this.forDevelopers((demos) => demos.getAppCryptoTestEmoji)
  testPbkdf2 = this.forDevelopers((demos) => demos.testPbkdf2)
  testHash = this.forDevelopers((demos) => demos.testHash)
  testKeyGen = this.forDevelopers((demos) => demos.testKeyGen)
  testAesCbc = this.forDevelopers((demos) => demos.testAesCbc)
  testSecretFunctions2 = this.forDevelopers((demos) => demos.testSecretFunctions2)

  /** Changes nothing. */
  @backgroundMethod()
  async demoHyperLiquidError(): Promise<never> {
    return (await this.load()).demoHyperLiquidError()
  }
}
