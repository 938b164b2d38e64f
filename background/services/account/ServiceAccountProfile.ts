/*
 * Answers questions about an account or address from outside the local wallet data, and keeps what
 * accounts were last worth. Most functions are imported and bound with `forScreens`; the methods
 * written out here either need no `backgroundApi`, take their arguments in another form, or go
 * straight to a vault or a database. Values live in `simpleDb.accountValue`, while `readBalances`
 * is held in memory and is gone when the background restarts.
 */
import type { FetchAccountDetailsParams } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { getRequestWalletType } from '@shared/accounts/getRequestWalletType'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { AddressQueryResult } from './profile/AddressQueryResult'
import { canSolveNames } from './profile/canSolveNames'
import { checkAccountBadges } from './profile/checkAccountBadges'
import {
  fetchAccountDetails,
  fetchAccountInfo,
  fetchAccountNativeBalance,
} from './profile/fetchAccountDetails'
import { findLookAlike } from './profile/findLookAlike'
import { getAddressAccountBadge } from './profile/getAddressAccountBadge'
import { queryAddress } from './profile/queryAddress'
import { sendProxyRequest } from './profile/sendProxyRequest'
import { sendProxyRequestWithTrxRes } from './profile/sendProxyRequestWithTrxRes'
import { solveName } from './profile/solveName'
import {
  updateAccountValue,
  updateAccountValueForSingleNetwork,
  updateAllNetworkAccountValue,
} from './profile/updateAccountValues'
import { verifyCannotSendToSelf } from './profile/verifyCannotSendToSelf'

type Accounts = { accounts: { accountId: string }[] }

/** What the server and the chains know of one account or address, and what accounts were last worth. */
export class ServiceAccountProfile extends ServiceBase {
  fetchAccountNativeBalance = this.forScreens(fetchAccountNativeBalance)

  @backgroundMethod()
  fetchAccountInfo(request: FetchAccountDetailsParams) {
    // Written out, not bound, because the imported function takes the request alone and needs
    // nothing from `backgroundApi`.
    return fetchAccountInfo(request)
  }

  fetchAccountDetails = this.forScreens(fetchAccountDetails)

  /** What accounts last had of a network's coin, by `accountId` and `networkId`, joined by a blank. */
  readonly readBalances = new Map<string, { balance: string; readAt: number }>()

  queryAddress = this.forScreens(queryAddress)
  findLookAlike = this.forScreens(findLookAlike)
  getAddressAccountBadge = this.forScreens(getAddressAccountBadge)
  checkAccountBadges = this.forScreens(checkAccountBadges)
  verifyCannotSendToSelf = this.forScreens(verifyCannotSendToSelf)

  canSolveNames = this.forScreens(canSolveNames)

  @backgroundMethod()
  handleNameSolve(networkId: string, name: string, result: AddressQueryResult) {
    // Callers pass three arguments in order, which are gathered here into the single object that
    // `solveName` takes. `result` is what the address query has found so far.
    return solveName({ networkId, name, result, backgroundApi: this.backgroundApi })
  }

  /** On chains that charge resources beside fees. */
  @backgroundMethod()
  async fetchAccountResources(account: { accountId: string; networkId: string }) {
    // The vault depends on both the account and the network, and has to be there before it can be
    // asked. If it can't be made, the call rejects.
    return (await vaultFactory.getVault(account)).fetchAccountResources()
  }

  sendProxyRequest = this.forScreens(sendProxyRequest)
  sendProxyRequestWithTrxRes = this.forScreens(sendProxyRequestWithTrxRes)

  /** Accounts of which nothing is known are left out, here and in the next one. */
  @backgroundMethod()
  getAccountsValue(accounts: Accounts) {
    return this.backgroundApi.simpleDb.accountValue.getAccountsValue(accounts)
  }

  @backgroundMethod()
  getAllNetworkAccountsValue(accounts: Accounts) {
    // Reads the values across all networks from the same store, for the same list of accounts. An
    // account may be missing from the answer, so results shouldn't be matched by position.
    return this.backgroundApi.simpleDb.accountValue.getAllNetworkAccountsValue(accounts)
  }

  updateAccountValue = this.forScreens(updateAccountValue)
  updateAccountValueForSingleNetwork = this.forScreens(updateAccountValueForSingleNetwork)
  updateAllNetworkAccountValue = this.forScreens(updateAllNetworkAccountValue)

  @backgroundMethod()
  async isSoftwareWalletOnlyUser(): Promise<boolean> {
    const { wallets } = await this.backgroundApi.localDb.getAllWallets()
    // One hardware or QR wallet is enough for `false`. With no wallets at all `some` finds
    // nothing, so the answer is `true`.
    return !wallets.some(({ id: walletId }) => accountHelpers.isHwOrQrWallet({ walletId }))
  }

  /**
   * Not marked as a background method, unlike its neighbours. Being `async`, it gives a promise in
   * any case, and an error thrown inside arrives as a rejection.
   */
  async _getRequestWalletType(wallet: Parameters<typeof getRequestWalletType>[0]) {
    return getRequestWalletType(wallet)
  }
}
