import type { FetchAccountDetailsParams } from '@chains/base/types'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { AbortGroup } from '../../api/AbortGroup'
import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { DelegatedArgs } from '../../api/DelegatedArgs'
import type { AddressQueryResult } from './profile/AddressQueryResult'
import { checkAccountBadges } from './profile/checkAccountBadges'
import {
  fetchAccountDetails,
  fetchAccountInfo,
  fetchAccountNativeBalance,
} from './profile/fetchAccountDetails'
import { getAddressAccountBadge } from './profile/getAddressAccountBadge'
import { getRequestWalletType } from './profile/getRequestWalletType'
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
@backgroundClass()
export class ServiceAccountProfile extends ServiceBase {
  private readonly _fetchAccountDetailsControllers = new AbortGroup()

  @backgroundMethod()
  fetchAccountNativeBalance(args: DelegatedArgs<typeof fetchAccountNativeBalance>) {
    return fetchAccountNativeBalance({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  fetchAccountInfo(request: Omit<FetchAccountDetailsParams, 'signal'>) {
    return this._fetchAccountDetailsControllers.run((signal) => fetchAccountInfo({ ...request, signal }))
  }

  @backgroundMethod()
  fetchAccountDetails(args: DelegatedArgs<typeof fetchAccountDetails>) {
    return fetchAccountDetails({ ...args, backgroundApi: this.backgroundApi })
  }

  /** Of all accounts. The requests reject. */
  @backgroundMethod()
  async abortFetchAccountDetails(): Promise<void> {
    this._fetchAccountDetailsControllers.abort()
  }

  @backgroundMethod()
  queryAddress(args: DelegatedArgs<typeof queryAddress>) {
    return queryAddress({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAddressAccountBadge(args: DelegatedArgs<typeof getAddressAccountBadge>) {
    return getAddressAccountBadge({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  checkAccountBadges(args: DelegatedArgs<typeof checkAccountBadges>) {
    return checkAccountBadges({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  verifyCannotSendToSelf(args: DelegatedArgs<typeof verifyCannotSendToSelf>) {
    return verifyCannotSendToSelf({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  handleNameSolve(networkId: string, name: string, result: AddressQueryResult) {
    return solveName({ networkId, name, result, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  sendProxyRequest(args: DelegatedArgs<typeof sendProxyRequest>) {
    return sendProxyRequest({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  sendProxyRequestWithTrxRes(args: DelegatedArgs<typeof sendProxyRequestWithTrxRes>) {
    return sendProxyRequestWithTrxRes({ ...args, backgroundApi: this.backgroundApi })
  }

  /** Accounts of which nothing is known are left out, here and in the next one. */
  @backgroundMethod()
  getAccountsValue(accounts: Accounts) {
    return this.backgroundApi.simpleDb.accountValue.getAccountsValue(accounts)
  }

  @backgroundMethod()
  getAllNetworkAccountsValue(accounts: Accounts) {
    return this.backgroundApi.simpleDb.accountValue.getAllNetworkAccountsValue(accounts)
  }

  @backgroundMethod()
  updateAccountValue(args: DelegatedArgs<typeof updateAccountValue>) {
    return updateAccountValue({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  updateAccountValueForSingleNetwork(args: DelegatedArgs<typeof updateAccountValueForSingleNetwork>) {
    return updateAccountValueForSingleNetwork({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  updateAllNetworkAccountValue(args: DelegatedArgs<typeof updateAllNetworkAccountValue>) {
    return updateAllNetworkAccountValue({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  async isSoftwareWalletOnlyUser(): Promise<boolean> {
    const { wallets } = await this.backgroundApi.localDb.getAllWallets()
    return !wallets.some(({ id: walletId }) => accountHelpers.isHwOrQrWallet({ walletId }))
  }

  async _getRequestWalletType(wallet: Parameters<typeof getRequestWalletType>[0]) {
    return getRequestWalletType(wallet)
  }

  /** For every request to our servers that is about an account. */
  async _getWalletTypeHeader({ accountId }: { accountId?: string }): Promise<Record<string, string>> {
    return accountId ? { 'X-Kelvra-Wallet-Type': getRequestWalletType({ accountId }) } : {}
  }
}
