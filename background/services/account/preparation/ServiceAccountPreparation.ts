/*
 * Makes the derivation and storing of accounts available on the account service. Nearly all
 * methods pass their arguments and the service's backgroundApi to an imported function of the same
 * name. These functions call back into the service where they need each other: storing a prepared
 * account first goes through addIndexedAccount, so that its indexed account exists before the
 * account does.
 */
import type { NewIndexedAccounts } from '@background/dbs/local/accounts/txAddIndexedAccount'
import { backgroundMethod } from '../../../api/backgroundMethod'
import type { DelegatedArgs } from '@background/api/DelegatedArgs'
import { ServiceAccountQueries } from '../queries/ServiceAccountQueries'
import { addBatchCreatedHdOrHwAccount } from './addBatchCreatedHdOrHwAccount'
import { addHDOrHWAccountsFn } from './addHDOrHWAccountsFn'
import { buildPrepareHdOrHwIndexes } from './buildPrepareHdOrHwIndexes'
import { canAutoCreateAddressInSilentMode } from './canAutoCreateAddressInSilentMode'
import { createAddressIfNotExists } from './createAddressIfNotExists'
import { getMasterAddress } from './getMasterAddress'
import { getPrepareHDOrHWAccountsParams } from './getPrepareHDOrHWAccountsParams'
import { prepareHDOrHWAccountChainExtraParams } from './prepareHDOrHWAccountChainExtraParams'
import { prepareHdOrHwAccounts } from './prepareHdOrHwAccounts'
import { restoreAccountsToWallet } from './restoreAccountsToWallet'
import { verifyHWAccountAddresses } from './verifyHWAccountAddresses'

/**
 * Taken from the function itself, so the split signature below follows its arguments when they
 * change.
 */
type AddressToCreate = DelegatedArgs<typeof createAddressIfNotExists>

/** Derives accounts of HD, hardware and air-gap wallets, and stores them. */
export class ServiceAccountPreparation extends ServiceAccountQueries {
  /**
   * Returns the caller's own array where one was given, with the index of the indexed account put
   * in front: [3] and an indexed account of index 0 give [0, 3]. Calling it again with the same
   * array and account would add the 0 once more. Rejects when no index is left, or when one is
   * 2^31 or above.
   */
  buildPrepareHdOrHwIndexes(args: DelegatedArgs<typeof buildPrepareHdOrHwIndexes>) {
    return buildPrepareHdOrHwIndexes({ ...args, backgroundApi: this.backgroundApi })
  }

  /** Not for screens: what comes back may hold the password. */
  getPrepareHDOrHWAccountsParams(args: DelegatedArgs<typeof getPrepareHDOrHWAccountsParams>) {
    return getPrepareHDOrHWAccountsParams({ ...args, backgroundApi: this.backgroundApi })
  }

  prepareHDOrHWAccountChainExtraParams(args: DelegatedArgs<typeof prepareHDOrHWAccountChainExtraParams>) {
    return prepareHDOrHWAccountChainExtraParams({ ...args, backgroundApi: this.backgroundApi })
  }

  prepareHdOrHwAccounts(args: DelegatedArgs<typeof prepareHdOrHwAccounts>) {
    return prepareHdOrHwAccounts({ ...args, backgroundApi: this.backgroundApi })
  }

  /**
   * Rejects an account without a pathIndex, while index 0 is valid. An indexed account that exists
   * already is kept.
   */
  addBatchCreatedHdOrHwAccount(args: DelegatedArgs<typeof addBatchCreatedHdOrHwAccount>) {
    return addBatchCreatedHdOrHwAccount({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  addHDOrHWAccountsFn(args: DelegatedArgs<typeof addHDOrHWAccountsFn>) {
    return addHDOrHWAccountsFn({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  addIndexedAccount(args: NewIndexedAccounts) {
    // Goes straight to the database, with no function in between. Existing indexes are the
    // caller's concern, through skipIfExists.
    return this.backgroundApi.localDb.addIndexedAccount(args)
  }

  @backgroundMethod()
  restoreAccountsToWallet(args: DelegatedArgs<typeof restoreAccountsToWallet>) {
    return restoreAccountsToWallet({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  verifyHWAccountAddresses(args: DelegatedArgs<typeof verifyHWAccountAddresses>) {
    return verifyHWAccountAddresses({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  getMasterAddress(args: DelegatedArgs<typeof getMasterAddress>) {
    return getMasterAddress({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  canAutoCreateAddressInSilentMode(args: DelegatedArgs<typeof canAutoCreateAddressInSilentMode>) {
    return canAutoCreateAddressInSilentMode({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  createAddressIfNotExists(
    address: Omit<AddressToCreate, 'allowWatchAccount'>,
    { allowWatchAccount }: Pick<AddressToCreate, 'allowWatchAccount'> = {},
  ) {
    // The option stands after the spread, so the second parameter decides even if an untyped
    // caller put allowWatchAccount into the address. Left out, it is passed on as undefined.
    return createAddressIfNotExists({ ...address, allowWatchAccount, backgroundApi: this.backgroundApi })
  }
}
