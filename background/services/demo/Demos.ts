/*
 * Gathers the demos and self-tests behind one object, which `ServiceDemo` creates on the first
 * call and whose members it looks up by name. Most of the work lies in the imported functions and
 * in the local database; the members here supply the services and narrow what goes back to the
 * caller. The cryptographic samples are reached through `loadCrypto`, which is awaited on each
 * call.
 */
import { KelvraLocalError } from '@shared/errors'
import { ServiceBase } from '../../api/ServiceBase'
import { convertHyperLiquidResponse } from '../perps/convertHyperLiquidResponse'
import { addMultipleWatchingAccounts } from './addMultipleWatchingAccounts'
import { demoBuildDecodedTx } from './demoBuildDecodedTx'
import { demoEvmPersonalSign } from './demoEvmPersonalSign'
import {
  demoExternalAccountPersonalSign,
  testExternalAccountPersonalSign,
} from './demoExternalAccountPersonalSign'
import { demoSend } from './demoSend'
import { demoHwGetAllNetworkAddresses, demoHwGetBtcPublicKeysByLoop } from './hardwareDemos'
import { demoAddBrowserHistoryRecords, demoAddDappConnectedHistoryRecords } from './historyDemos'
import { loadCrypto, testSecretFunctions2 } from './selfTests'

/** Only developers load them. */
export class Demos extends ServiceBase {
  /**
   * `forServices` supplies the `backgroundApi` that these functions take, so a caller passes the
   * other parameters alone, such as the account to send from.
   */
  demoSend = this.forServices(demoSend)
  demoBuildDecodedTx = demoBuildDecodedTx
  demoEvmPersonalSign = this.forServices(demoEvmPersonalSign)
  demoExternalAccountPersonalSign = this.forServices(demoExternalAccountPersonalSign)
  _testExternalAccountPersonalSign = this.forServices(testExternalAccountPersonalSign)
  addMultipleWatchingAccounts = this.forServices(addMultipleWatchingAccounts)
  demoHwGetBtcPublicKeysByLoop = this.forServices(demoHwGetBtcPublicKeysByLoop)
  demoHwGetAllNetworkAddresses = this.forServices(demoHwGetAllNetworkAddresses)

  /**
   * An arrow function in a field, not a method: `ServiceDemo` takes the member off the object and
   * calls it by itself, so `this` has to be bound already.
   */
  demoAddDappConnectedHistoryRecords = (count?: number) =>
    demoAddDappConnectedHistoryRecords({ backgroundApi: this.backgroundApi, count })

  demoAddBrowserHistoryRecords = (count?: number) =>
    demoAddBrowserHistoryRecords({ backgroundApi: this.backgroundApi, count })

  clearQrWalletAirGapAccountKeys = (wallet: { walletId: string }) =>
    this.backgroundApi.localDb.clearQrWalletAirGapAccountKeys(wallet)

  // Transactions of the local database. Neither credentials nor the proof of the password leave it.

  demoGetDbContext = async () => {
    // The list stays here and its length goes out: a context with three credentials gives
    // `credentials: 3`.
    const { backupUUID, credentials } = await this.backgroundApi.localDb.demoGetDbContext()
    return { backupUUID, credentials: credentials.length }
  }

  demoDbUpdateUUID = async () => {
    const { backupUUID, walletName } = await this.backgroundApi.localDb.demoDbUpdateUUID()
    return { backupUUID, walletName }
  }

  demoTestTransactionAutoCommit = () => this.backgroundApi.localDb.demoTestTransactionAutoCommit()

  /** Fails as the perpetuals exchange would. */
  demoHyperLiquidError = (): Promise<never> => {
    const response = 'HyperLiquid test error with BTC and ETH.'
    // The callback always throws, with the text both as the message and inside a `response` of
    // status `err`, so the converter is shown a failure and has no result to return.
    return convertHyperLiquidResponse(async () => {
      throw Object.assign(new KelvraLocalError(response), { response: { status: 'err', response } })
    })
  }

  // Known answers of the cryptography, as this device gives them.

  getAppCryptoTestEmoji = async () => (await loadCrypto()).AppCryptoTestEmoji
  /**
   * This and the next three resolve to a report with `tasks`. A task has gone wrong if its
   * `result` equals the `failed` mark from `getAppCryptoTestEmoji`.
   */
  testPbkdf2 = async () => (await loadCrypto()).appCrypto.pbkdf2.$testSampleForPbkdf2()
  testHash = async () => (await loadCrypto()).appCrypto.hash.$testSampleForHash()
  testKeyGen = async () => (await loadCrypto()).appCrypto.keyGen.$testSampleForKeyGen()
  testAesCbc = async () => (await loadCrypto()).appCrypto.aesCbc.$testSampleForAesCbc()
  testSecretFunctions2 = this.forServices(testSecretFunctions2)
}
