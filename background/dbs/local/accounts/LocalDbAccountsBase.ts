/*
 * Joins the operations on accounts to those on wallets in one class. A method that needs the
 * database waits for `this.ready` and hands the result on as `db`, after the caller's arguments,
 * so that a `db` among those can't replace it; some operations get the instance's `cloudSync` in
 * the same way. The `tx…` fields open no transaction but work in the one they are given, which
 * lets several steps succeed or fail together. Adding accounts also feeds the index of addresses
 * and tells the event bus.
 */
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import { copyRecord } from '../storage/copyRecord'
import type { OperationArgs } from '../storage/OperationArgs'
import { updateRecord } from '../storage/updateRecord'
import { txRemoveRecords } from '../storage/writeRecords'
import { LocalDbWalletsBase } from '../wallets/LocalDbWalletsBase'
import { addAccountsToWallet } from './addAccountsToWallet'
import { getAddressByNetworkId, getAddressByNetworkImpl, getAddressOwners } from './addressIndex'
import { AddressOwnerQueue } from './AddressOwnerQueue'
import { buildIndexedAccountIdHash } from './buildIndexedAccountIdHash'
import { ensureAccountNameNotDuplicate } from './ensureAccountNameNotDuplicate'
import { getAccountNameFromAddress } from './getAccountNameFromAddress'
import {
  getAccount,
  getAccountSafe,
  getAccountsInSameIndexedAccountId,
  getAllAccounts,
  getSingletonAccountsOfWallet,
} from './getAccounts'
import {
  getIndexedAccount,
  getIndexedAccountByAccount,
  getIndexedAccountsOfWallet,
} from './getIndexedAccounts'
import { refillAccountInfo, refillAccountOrderInfo } from './refillAccountInfo'
import { removeAccount, removeAccountsByIds } from './removeAccounts'
import { removeAddressesWithoutOwner } from './removeAddressesWithoutOwner'
import { saveTonImportedAccountMnemonic } from './saveTonImportedAccountMnemonic'
import { setAccountName } from './setAccountName'
import { txAddHDNextIndexedAccount } from './txAddHDNextIndexedAccount'
import { txAddIndexedAccount } from './txAddIndexedAccount'
import type { NewIndexedAccounts } from './txAddIndexedAccount'
import { updateAccountXpub } from './updateAccountXpub'

/**
 * The arguments of an operation as callers give them: `cloudSync` is left out because the instance
 * puts in its own.
 */
type WithoutCloudSync<Operation extends (args: never) => unknown> = Omit<
  Parameters<Operation>[0],
  'cloudSync'
>

/** The numbered accounts of HD, hardware and QR wallets, the accounts on networks, and who owns an address. */
export class LocalDbAccountsBase extends LocalDbWalletsBase {
  /**
   * One queue for the whole instance, because batching works only if all saves of addresses meet
   * in the same list.
   */
  private readonly accountAddressCache = new AddressOwnerQueue()

  /**
   * The name inside the arrow function is the imported function, not this field, so it doesn't
   * call itself. `this.cloudSync` is read at each call, not when the instance is built.
   */
  txAddIndexedAccount = (args: WithoutCloudSync<typeof txAddIndexedAccount>) =>
    txAddIndexedAccount({ ...args, cloudSync: this.cloudSync })

  txAddHDNextIndexedAccount = (args: WithoutCloudSync<typeof txAddHDNextIndexedAccount>) =>
    txAddHDNextIndexedAccount({ ...args, cloudSync: this.cloudSync })

  async addIndexedAccount(args: NewIndexedAccounts): Promise<DBIndexedAccount[]> {
    const db = await this.ready
    // Opens the transaction itself. Code that is already in one calls `this.txAddIndexedAccount`
    // with its own `tx` instead.
    return db.write((tx) => this.txAddIndexedAccount({ ...args, tx }))
  }

  async addHDNextIndexedAccount({ walletId }: { walletId: string }): Promise<{ indexedAccountId: string }> {
    const db = await this.ready
    const { indexedAccountId } = await db.write((tx) => this.txAddHDNextIndexedAccount({ tx, walletId }))
    // Only the id is handed out, whatever else the step in the transaction returns.
    return { indexedAccountId }
  }

  async getIndexedAccount(args: OperationArgs<typeof getIndexedAccount>) {
    return getIndexedAccount({ ...args, db: await this.ready })
  }

  async getIndexedAccountSafe({ id }: { id: string }) {
    const db = await this.ready
    // Looks the record up first, so an unknown id gives the empty result of `db.get` and never
    // reaches `getIndexedAccount`.
    return db.get({ store: 'IndexedAccount', id }) && getIndexedAccount({ db, id })
  }

  async getIndexedAccountByAccount(args: OperationArgs<typeof getIndexedAccountByAccount>) {
    return getIndexedAccountByAccount({ ...args, db: await this.ready })
  }

  async getIndexedAccountsOfWallet(args: OperationArgs<typeof getIndexedAccountsOfWallet>) {
    return getIndexedAccountsOfWallet({ ...args, db: await this.ready })
  }

  async getAllIndexedAccounts(): Promise<{ indexedAccounts: DBIndexedAccount[] }> {
    const db = await this.ready
    return { indexedAccounts: db.getAll({ store: 'IndexedAccount' }).map(copyRecord) }
  }

  async updateIndexedAccountOrder({
    indexedAccountId: id,
    order: orderSaved,
  }: {
    indexedAccountId: string
    order?: number
  }): Promise<void> {
    // The order is kept as `orderSaved`. Without an `order` the field is still passed on, as
    // undefined.
    await updateRecord({ db: await this.ready, name: 'IndexedAccount', id, fields: { orderSaved } })
  }

  /** Its accounts stay, without a place to be shown. */
  async removeIndexedAccount({
    indexedAccountId,
  }: {
    indexedAccountId: string
    walletId: string
  }): Promise<void> {
    await this.removeIndexedAccounts({ indexedAccounts: [{ id: indexedAccountId }] })
  }

  async removeIndexedAccounts({
    indexedAccounts,
  }: {
    indexedAccounts: Pick<DBIndexedAccount, 'id'>[]
  }): Promise<void> {
    const db = await this.ready
    const ids = indexedAccounts.map(({ id }) => id)
    // All ids go in one transaction. Records of the `Account` store aren't touched here.
    await db.write((tx) => txRemoveRecords({ tx, name: 'IndexedAccount', ids }))
  }

  async getAccount(args: OperationArgs<typeof getAccount>) {
    return getAccount({ ...args, db: await this.ready })
  }

  async getAccountSafe(args: OperationArgs<typeof getAccountSafe>) {
    return getAccountSafe({ ...args, db: await this.ready })
  }

  async getAllAccounts(args: OperationArgs<typeof getAllAccounts> = {}) {
    return getAllAccounts({ ...args, db: await this.ready })
  }

  async getSingletonAccountsOfWallet(args: OperationArgs<typeof getSingletonAccountsOfWallet>) {
    return getSingletonAccountsOfWallet({ ...args, db: await this.ready })
  }

  async getAccountsInSameIndexedAccountId(args: OperationArgs<typeof getAccountsInSameIndexedAccountId>) {
    return getAccountsInSameIndexedAccountId({ ...args, db: await this.ready })
  }

  async addAccountsToWallet({
    skipEventEmit = false,
    allAccountsBelongToNetworkId: networkId,
    ...args
  }: OperationArgs<typeof addAccountsToWallet> & {
    skipEventEmit?: boolean
    /** When it is known, the accounts are found by their addresses from now on. */
    allAccountsBelongToNetworkId?: string
  }) {
    const { walletId, accounts } = args
    // Awaited before anything else: if adding fails, no address is queued and no event is sent.
    const added = await addAccountsToWallet({ ...args, db: await this.ready, cloudSync: this.cloudSync })
    // Not awaited, since the queue waits 100 ms before it writes. That pause lets the accounts of
    // this loop share a write: with three new addresses and an idle queue, the first starts the
    // pause, the other two join the list, and one transaction stores them all.
    for (const account of accounts) void this.saveAccountAddresses({ networkId, account })
    // Carries the accounts as they were passed in, not what `addAccountsToWallet` returned. The
    // addresses may not be in the index yet, so a listener can't rely on finding these accounts by
    // address.
    if (!skipEventEmit) appEventBus.emit(EAppEventBusNames.AddDBAccountsToWallet, { walletId, accounts })
    return added
  }

  async updateAccountOrder({ accountId: id, order }: { accountId: string; order?: number }): Promise<void> {
    // Kept as `accountOrderSaved` on the account, whereas an indexed account has its order in
    // `orderSaved`.
    await updateRecord({ db: await this.ready, name: 'Account', id, fields: { accountOrderSaved: order } })
  }

  async updateAccountXpub(xpubs: OperationArgs<typeof updateAccountXpub>['xpubs']): Promise<void> {
    await updateAccountXpub({ xpubs, db: await this.ready })
  }

  async updateExternalAccount({
    accountId: id,
    addressMap: connectedAddresses,
    selectedMap: selectedAddress,
    networkIds: networks,
    createAtNetwork,
  }: {
    accountId: string
    /** By network id or implementation, as in the account. */
    addressMap?: Record<string, string>
    selectedMap?: Record<string, number>
    networkIds?: string[]
    createAtNetwork?: string
  }): Promise<void> {
    // The parameters are renamed to the fields of the record. All four keys are present on every
    // call, with undefined for what the caller left out, so what becomes of those fields is up to
    // `updateRecord`.
    const fields = { connectedAddresses, selectedAddress, networks, createAtNetwork }
    await updateRecord({ db: await this.ready, name: 'Account', id, fields })
  }

  async removeAccount(args: OperationArgs<typeof removeAccount>): Promise<void> {
    // Gets `cloudSync` besides the database, which the removal by ids below doesn't.
    await removeAccount({ ...args, db: await this.ready, cloudSync: this.cloudSync })
  }

  async removeAccountsByIds(args: OperationArgs<typeof removeAccountsByIds>): Promise<void> {
    await removeAccountsByIds({ ...args, db: await this.ready })
  }

  async removeAddressesWithoutOwner(): Promise<void> {
    await removeAddressesWithoutOwner({ db: await this.ready })
  }

  async ensureAccountNameNotDuplicate(
    args: OperationArgs<typeof ensureAccountNameNotDuplicate>,
  ): Promise<void> {
    // Since the method is async, an error thrown by the check reaches the caller as a rejection:
    // it must be awaited before the name is used.
    ensureAccountNameNotDuplicate({ ...args, db: await this.ready })
  }

  async setAccountName(args: OperationArgs<typeof setAccountName>): Promise<void> {
    await setAccountName({ ...args, db: await this.ready, cloudSync: this.cloudSync })
  }

  async getAccountNameFromAddress(
    args: Omit<OperationArgs<typeof getAccountNameFromAddress>, 'isTempWalletRemoved'>,
  ) {
    // Comes from the instance, which is why the type of the arguments leaves it out.
    const { isTempWalletRemoved } = this
    return getAccountNameFromAddress({ ...args, db: await this.ready, isTempWalletRemoved })
  }

  async getAddressByNetworkId(args: OperationArgs<typeof getAddressByNetworkId>) {
    return getAddressByNetworkId({ ...args, db: await this.ready })
  }

  async getAddressByNetworkImpl(args: OperationArgs<typeof getAddressByNetworkImpl>) {
    return getAddressByNetworkImpl({ ...args, db: await this.ready })
  }

  async saveAccountAddresses(args: Parameters<typeof getAddressOwners>[0]): Promise<void> {
    // Owners that the index already holds are skipped, and if none is left this resolves without a
    // write. A failed write is logged by the queue and doesn't reject here, so resolving is no
    // proof that the addresses are stored.
    await this.accountAddressCache.save({ db: await this.ready, owners: getAddressOwners(args) })
  }

  async saveTonImportedAccountMnemonic(
    args: OperationArgs<typeof saveTonImportedAccountMnemonic>,
  ): Promise<void> {
    await saveTonImportedAccountMnemonic({ ...args, db: await this.ready })
  }

  /**
   * These three are offered on the instance as they are: they get neither `db` nor `cloudSync`
   * from it, and calling them doesn't wait for `this.ready`.
   */
  buildIndexedAccountIdHash = buildIndexedAccountIdHash
  refillAccountInfo = refillAccountInfo
  refillAccountOrderInfo = refillAccountOrderInfo
}
