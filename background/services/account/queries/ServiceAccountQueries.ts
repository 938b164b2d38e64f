/*
 * Answers questions about accounts, their addresses and their keys for the background service.
 * Most methods add the service's `backgroundApi` to their arguments and hand over to a function of
 * the same name, or pass the arguments straight to the local database. Two caches belong to the
 * instance: one for normalized addresses, used in finding account names, and one for the xpub or
 * address under which an account's data is stored. The second is filled through the service's own
 * methods, and an empty result is taken out again so that a later call can try once more.
 */
import { memoize } from '@shared/helpers/memoize'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DBAccount } from '@shared/types/dbAccount'
import { backgroundMethod } from '../../../api/backgroundMethod'
import type { DelegatedArgs } from '@background/api/DelegatedArgs'
import { ServiceAccountNames } from '../names/ServiceAccountNames'
import { buildAccountXpubOrAddress } from './buildAccountXpubOrAddress'
import { checkAccountNetworkNotSupported } from './checkAccountNetworkNotSupported'
import { getAccount } from './getAccount'
import { getAccountAddressInfoForApi } from './getAccountAddressInfoForApi'
import { getAccountCreatedNetworkId } from './getAccountCreatedNetworkId'
import { getAccountsByIndexedAccounts } from './getAccountsByIndexedAccounts'
import { getAccountXpub } from './getAccountXpub'
import { getAllAccounts } from './getAllAccounts'
import { getAllIndexedAccounts } from './getAllIndexedAccounts'
import { getDbAccountIdFromIndexedAccountId } from './getDbAccountIdFromIndexedAccountId'
import { getMockedAllNetworkAccount } from './getMockedAllNetworkAccount'
import { getNetworkAccount } from './getNetworkAccount'
import { getNetworkAccountsInSameIndexedAccountId } from './getNetworkAccountsInSameIndexedAccountId'
import { getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes } from './getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes'
import { getSingletonAccountsOfWallet } from './getSingletonAccountsOfWallet'
import { getWalletConnectDBAccounts } from './getWalletConnectDBAccounts'
import { normalizeAddress } from './normalizeAddress'

/** Which account, with which address, a wallet or an indexed account has on a network. */
export class ServiceAccountQueries extends ServiceAccountNames {
  /**
   * Keeps normalized addresses with a limit of 500. The name that belongs to an address isn't part
   * of it. The initializer means the imported function, not this field.
   */
  private readonly normalizeAddress = memoize(normalizeAddress, { max: 500 })

  /** Depends on nothing but the stored account, so that what is kept here can't be out of date. */
  private readonly findXpubOrAddress = memoize(
    ({
      addressToLowerCase,
      ...query
    }: {
      networkId: string
      /**
       * The whole stored account is part of the query, not just its id, because the result is
       * derived from it.
       */
      dbAccount: DBAccount
      addressToLowerCase: boolean
    }) => {
      // The id is read from the stored account, so the two can't disagree in the lookups below.
      const account = { ...query, accountId: query.dbAccount.id }
      return buildAccountXpubOrAddress({
        // Both lookups are passed as functions, so neither starts until
        // `buildAccountXpubOrAddress` calls it.
        getAccountXpubFn: () => this.getAccountXpub(account),
        getAccountAddressFn: () => this.getAccountAddressForApi(account),
        addressToLowerCase,
      })
    },
    { max: 200 },
  )

  @backgroundMethod()
  getAccount(args: DelegatedArgs<typeof getAccount>) {
    // The bare name is the imported function, while the method is reached only through `this`, so
    // this doesn't call itself. `backgroundApi` comes after the spread and therefore wins over a
    // property of that name in the arguments. The other delegating methods keep the same order.
    return getAccount({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getNetworkAccount(args: DelegatedArgs<typeof getNetworkAccount>) {
    return getNetworkAccount({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getMockedAllNetworkAccount(args: DelegatedArgs<typeof getMockedAllNetworkAccount>) {
    return getMockedAllNetworkAccount({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getDbAccountIdFromIndexedAccountId(args: DelegatedArgs<typeof getDbAccountIdFromIndexedAccountId>) {
    return getDbAccountIdFromIndexedAccountId({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAccountsByIndexedAccounts(args: DelegatedArgs<typeof getAccountsByIndexedAccounts>) {
    return getAccountsByIndexedAccounts({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getNetworkAccountsInSameIndexedAccountId(
    args: DelegatedArgs<typeof getNetworkAccountsInSameIndexedAccountId>,
  ) {
    return getNetworkAccountsInSameIndexedAccountId({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes(
    args: DelegatedArgs<typeof getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes>,
  ) {
    const { backgroundApi } = this
    return getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes({ ...args, backgroundApi })
  }

  @backgroundMethod()
  getSingletonAccountsOfWallet(args: DelegatedArgs<typeof getSingletonAccountsOfWallet>) {
    return getSingletonAccountsOfWallet({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * Can be called without an argument: the empty default then carries nothing but `backgroundApi`.
   */
  @backgroundMethod()
  getWalletConnectDBAccounts(args: DelegatedArgs<typeof getWalletConnectDBAccounts> = {}) {
    return getWalletConnectDBAccounts({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAllIndexedAccounts(args: DelegatedArgs<typeof getAllIndexedAccounts> = {}) {
    return getAllIndexedAccounts({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAllAccounts(args: DelegatedArgs<typeof getAllAccounts> = {}) {
    return getAllAccounts({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAccountCreatedNetworkId(args: DelegatedArgs<typeof getAccountCreatedNetworkId>) {
    return getAccountCreatedNetworkId({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getAccountAddressInfoForApi(args: DelegatedArgs<typeof getAccountAddressInfoForApi>) {
    return getAccountAddressInfoForApi({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  async getAccountAddressForApi(args: DelegatedArgs<typeof getAccountAddressInfoForApi>): Promise<string> {
    // Asks for the full address information and keeps the address alone. A failure of that lookup
    // reaches the caller unchanged.
    return (await this.getAccountAddressInfoForApi(args)).address
  }

  @backgroundMethod()
  getAccountXpub(args: DelegatedArgs<typeof getAccountXpub>) {
    return getAccountXpub({ ...args, backgroundApi: this.backgroundApi })
  }

  /** The key of an account in what is stored for each account: the same one on all EVM networks. */
  @backgroundMethod()
  async getAccountXpubOrAddress({
    accountId,
    networkId,
    addressToLowerCase = true,
  }: {
    accountId: string
    networkId: string
    /**
     * Belongs to the cached query, so true and false are kept apart. Code that writes under a key
     * and code that reads by it should pass the same value, or the two may miss each other.
     */
    addressToLowerCase?: boolean
  }): Promise<string | null> {
    // Without a stored account there is nothing to derive a key from, so the answer is null and
    // the cache isn't touched.
    const dbAccount = await this.getDBAccountSafe({ accountId })
    if (!dbAccount) return null
    const query = {
      networkId: networkHelpers.isEvmNetwork({ networkId }) ? presetNetworksMap.eth.id : networkId,
      dbAccount,
      addressToLowerCase,
    }
    // Two EVM networks lead to the same query here, since both were replaced by the id of the
    // `eth` preset. Any other network keeps its own id. The result is awaited because the test
    // below needs the key itself: a pending promise would always pass for one.
    const key = await this.findXpubOrAddress(query)
    // The chain's code may just not have been at hand.
    if (!key) this.findXpubOrAddress.delete(query)
    // An empty result is still returned to this caller. Dropping it from the cache helps only
    // later calls.
    return key
  }

  @backgroundMethod()
  checkAccountNetworkNotSupported(args: DelegatedArgs<typeof checkAccountNetworkNotSupported>) {
    return checkAccountNetworkNotSupported({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  async getAccountNameFromAddress(args: { networkId: string; address: string }) {
    // The address is normalized first, and the database gets that form beside the original network
    // and address.
    const normalizedAddress = await this.normalizeAddress(args)
    return this.backgroundApi.localDb.getAccountNameFromAddress({ ...args, normalizedAddress })
  }

  /** The names themselves are always read anew. */
  @backgroundMethod()
  clearAccountNameFromAddressCache(): void {
    // Empties only the cache of normalized addresses. The cached keys of accounts stay.
    this.normalizeAddress.clear()
  }

  /**
   * Goes straight to the database and clears neither of the caches above.
   */
  @backgroundMethod()
  saveAccountAddresses(args: { networkId: string; account: DBAccount }) {
    return this.backgroundApi.localDb.saveAccountAddresses(args)
  }

  @backgroundMethod()
  getDBAccount(args: { accountId: string }) {
    return this.backgroundApi.localDb.getAccount(args)
  }

  /**
   * `getAccountXpubOrAddress` relies on this variant, as it tests for a missing account instead of
   * catching an error.
   */
  @backgroundMethod()
  getDBAccountSafe(args: { accountId: string }) {
    return this.backgroundApi.localDb.getAccountSafe(args)
  }

  @backgroundMethod()
  getIndexedAccount(args: { id: string }) {
    return this.backgroundApi.localDb.getIndexedAccount(args)
  }

  @backgroundMethod()
  getIndexedAccountSafe(args: { id: string }) {
    return this.backgroundApi.localDb.getIndexedAccountSafe(args)
  }

  /**
   * A partial account with just these two fields is enough, and it may be left out altogether.
   */
  @backgroundMethod()
  getIndexedAccountByAccount(args: { account?: Pick<DBAccount, 'id' | 'indexedAccountId'> }) {
    return this.backgroundApi.localDb.getIndexedAccountByAccount(args)
  }

  /**
   * Selects by the indexed account alone; no network narrows the request.
   */
  @backgroundMethod()
  getAccountsInSameIndexedAccountId(args: { indexedAccountId: string }) {
    return this.backgroundApi.localDb.getAccountsInSameIndexedAccountId(args)
  }
}
