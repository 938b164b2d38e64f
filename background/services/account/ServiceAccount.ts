/*
 * Gathers the wallet and account functions of the neighbouring folders into one service and
 * supplies them with `backgroundApi`. Functions bound with `forScreens` can be called from the
 * screens, those bound with `forServices` are kept to the background, and short reads and writes
 * go straight to `localDb` through decorated methods. The class itself holds little state: three
 * semaphores that put long jobs in a queue, and two memos, one for normalized addresses and one
 * for the keys under which account data is stored. Callers should go through the service, since a
 * direct call of an imported function passes by both.
 */
import type { DelegatedArgs } from '@background/api/DelegatedArgs'
import { ServiceBase } from '@background/api/ServiceBase'
import { backgroundMethod } from '@background/api/backgroundMethod'
import type { NewIndexedAccounts } from '@background/dbs/local/accounts/txAddIndexedAccount'
import type { WalletListOptions } from '@background/dbs/local/wallets/getWallets'
import type { GeneralInput, GeneralInputValidation } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { Semaphore } from '@shared/helpers/Semaphore'
import { memoize } from '@shared/helpers/memoize'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import { exportAccountKeysByType } from './export/exportAccountKeysByType'
import { exportAccountPublicKey } from './export/exportAccountPublicKey'
import { exportAccountSecretKey } from './export/exportAccountSecretKey'
import { getAllCredentials } from './export/getAllCredentials'
import { getCredentialDecrypt, getCredentialDecryptFromCredential } from './export/getCredentialDecrypt'
import { getExportedPrivateKeyOfImportedAccount } from './export/getExportedPrivateKeyOfImportedAccount'
import {
  getNetworkSupportedExportKeyTypes,
  hasTonImportedAccountMnemonic,
} from './export/getNetworkSupportedExportKeyTypes'
import { addExternalAccount } from './imported/addExternalAccount'
import { addImportedAccount } from './imported/addImportedAccount'
import { addImportedAccountWithCredential } from './imported/addImportedAccountWithCredential'
import { createTonImportedWallet } from './imported/createTonImportedWallet'
import { addWatchingAccount } from './imported/addWatchingAccount'
import { getHyperLiquidAgentCredential, prepareHyperLiquidAgentCredential } from './imported/agentCredentials'
import { cleanupOrphanedHyperLiquidAgentCredentials } from './imported/cleanupOrphanedHyperLiquidAgentCredentials'
import {
  restoreImportedAccountByInput,
  restoreWatchingAccountByInput,
} from './imported/restoreAccountByInput'
import { shouldDeleteCredential } from './imported/shouldDeleteCredential'
import { clearAllWalletHashAndXfp } from './metadata/clearAllWalletHashAndXfp'
import { getLocalSameHDWallets } from './metadata/duplicates/getLocalSameHDWallets'
import { mergeDuplicateHDWallets } from './metadata/duplicates/mergeDuplicateHDWallets'
import { generateAllHdAndQrWalletsHashAndXfp } from './metadata/generateAllHdAndQrWalletsHashAndXfp'
import { generateAllQrWalletsMissingXfp } from './metadata/generateAllQrWalletsMissingXfp'
import { generateHDWalletMissingHashAndXfp } from './metadata/generateHDWalletMissingHashAndXfp'
import { generateWalletsMissingMetaSilently } from './metadata/generateWalletsMissingMetaSilently'
import { generateWalletsMissingMetaWithUserInteraction } from './metadata/generateWalletsMissingMetaWithUserInteraction'
import { migrateHardwareLtcXPub } from './metadata/migrateHardwareLtcXPub'
import { runLocalSyncForIndexedAccount } from './metadata/runLocalSyncForIndexedAccount'
import { updateWalletsDeprecatedState } from './metadata/updateWalletsDeprecatedState'
import {
  migrateHdWalletsBackedUpStatus,
  updateHdWalletsBackedUpStatusForCloudBackup,
  updateWalletBackupStatus,
} from './metadata/walletBackupStatus'
import { addAccountNameChangeHistory } from './names/addAccountNameChangeHistory'
import { insertAccountOrder, insertIndexedAccountOrder } from './names/insertAccountOrder'
import { removeAccount } from './names/removeAccount'
import { setAccountName } from './names/setAccountName'
import { setUniversalIndexedAccountName } from './names/setUniversalIndexedAccountName'
import { addBatchCreatedHdOrHwAccount } from './preparation/addBatchCreatedHdOrHwAccount'
import { addHDOrHWAccountsFn } from './preparation/addHDOrHWAccountsFn'
import { buildPrepareHdOrHwIndexes } from './preparation/buildPrepareHdOrHwIndexes'
import { canAutoCreateAddressInSilentMode } from './preparation/canAutoCreateAddressInSilentMode'
import { createAddressIfNotExists } from './preparation/createAddressIfNotExists'
import { getMasterAddress } from './preparation/getMasterAddress'
import { getPrepareHDOrHWAccountsParams } from './preparation/getPrepareHDOrHWAccountsParams'
import { prepareHDOrHWAccountChainExtraParams } from './preparation/prepareHDOrHWAccountChainExtraParams'
import { prepareHdOrHwAccounts } from './preparation/prepareHdOrHwAccounts'
import { restoreAccountsToWallet } from './preparation/restoreAccountsToWallet'
import { verifyHWAccountAddresses } from './preparation/verifyHWAccountAddresses'
import { buildAccountXpubOrAddress } from './queries/buildAccountXpubOrAddress'
import { checkAccountNetworkNotSupported } from './queries/checkAccountNetworkNotSupported'
import { getAccount } from './queries/getAccount'
import { getAccountAddressInfoForApi } from './queries/getAccountAddressInfoForApi'
import { getAccountCreatedNetworkId } from './queries/getAccountCreatedNetworkId'
import { getAccountXpub } from './queries/getAccountXpub'
import { getAccountsByIndexedAccounts } from './queries/getAccountsByIndexedAccounts'
import { getAllAccounts } from './queries/getAllAccounts'
import { getAllIndexedAccounts } from './queries/getAllIndexedAccounts'
import { getDbAccountIdFromIndexedAccountId } from './queries/getDbAccountIdFromIndexedAccountId'
import { getMockedAllNetworkAccount } from './queries/getMockedAllNetworkAccount'
import { getNetworkAccount } from './queries/getNetworkAccount'
import { getNetworkAccountsInSameIndexedAccountId } from './queries/getNetworkAccountsInSameIndexedAccountId'
import { getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes } from './queries/getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes'
import { getSingletonAccountsOfWallet } from './queries/getSingletonAccountsOfWallet'
import { getWalletAccountsByDeriveType } from './queries/getWalletAccountsByDeriveType'
import { getWalletConnectDBAccounts } from './queries/getWalletConnectDBAccounts'
import { normalizeAddress } from './queries/normalizeAddress'
import { checkHasOpenOrder } from './removal/checkHasOpenOrder'
import { checkHasOpenSwap } from './removal/checkHasOpenSwap'
import { checkHasPerps } from './removal/checkHasPerps'
import { checkHasUnsentPayment } from './removal/checkHasUnsentPayment'
import { finishRemovals } from './removal/finishRemovals'
import { checkIsWalletNotBackedUp } from './wallets/checkIsWalletNotBackedUp'
import { createHDWallet } from './wallets/createHDWallet'
import { createHDWalletWithRs } from './wallets/createHDWalletWithRs'
import { createHWHiddenWallet } from './wallets/createHWHiddenWallet'
import { createHWWallet } from './wallets/createHWWallet'
import { createHWWalletBase } from './wallets/createHWWalletBase'
import { createMnemonic } from './wallets/createMnemonic'
import { createQrWallet } from './wallets/createQrWallet'
import { getAllHwQrWalletWithDevice } from './wallets/getAllHwQrWalletWithDevice'
import { getAllWallets } from './wallets/getAllWallets'
import { getWalletDeviceParams } from './wallets/getWalletDeviceParams'
import { insertWalletOrder } from './wallets/insertWalletOrder'
import { removeWallet } from './wallets/removeWallet'
import { getHDAccountMnemonic, getTonImportedAccountMnemonic } from './wallets/revealMnemonic'
import { saveTonImportedAccountMnemonic } from './wallets/saveTonImportedAccountMnemonic'
import { setWalletNameAndAvatar } from './wallets/setWalletNameAndAvatar'
import { validateMnemonic } from './wallets/validateMnemonic'
import {
  existsHwStandardWallet,
  getAccountDeviceSafe,
  isBtcOnlyFirmwareByWalletId,
} from './wallets/walletDevices'

type ById = { walletId: string }
/**
 * What a caller hands over. `backgroundApi` is not part of it, because the service adds that
 * itself.
 */
type AddressToCreate = DelegatedArgs<typeof createAddressIfNotExists>

/** All operations on wallets and accounts. */
export class ServiceAccount extends ServiceBase {
  // Makes, lists, changes and removes wallets. Phrases go in and out encoded.

  private readonly hdWalletCreations = new Semaphore()

  @backgroundMethod()
  createMnemonic() {
    // Within a method body the bare name means the imported function, not this method, so the call
    // doesn't recurse. The same holds wherever a method here shares its name with an import.
    return createMnemonic()
  }

  @backgroundMethod()
  validateMnemonic(mnemonic: string) {
    return validateMnemonic(mnemonic)
  }

  /**
   * Bound functions are instance fields, set when the service is constructed and in the order in
   * which they stand. A field hides a prototype method of the same name, so a subclass can't
   * override one by declaring a method.
   */
  createHDWallet = this.forScreens(createHDWallet)

  @backgroundMethod()
  createHDWalletWithRs(args: DelegatedArgs<typeof createHDWalletWithRs>) {
    const { backgroundApi } = this
    // Creations through this method run one after the other: a second call starts only when the
    // first has ended. `backgroundApi` stands after the spread so that a field of that name in the
    // arguments can't replace it.
    return this.hdWalletCreations.runExclusive(() => createHDWalletWithRs({ ...args, backgroundApi }))
  }

  createTonImportedWallet = this.forScreens(createTonImportedWallet)
  saveTonImportedAccountMnemonic = this.forScreens(saveTonImportedAccountMnemonic)
  createHWWallet = this.forScreens(createHWWallet)
  createHWWalletBase = this.forScreens(createHWWalletBase)
  createHWHiddenWallet = this.forScreens(createHWHiddenWallet)
  createQrWallet = this.forScreens(createQrWallet)

  /** Makes a wallet that was created for the time of a dialog a lasting one. */
  @backgroundMethod()
  restoreTempCreatedWallet({ walletId }: ById) {
    // Goes through the general setter, so both directions of the change are written in one place.
    return this.setWalletTempStatus({ walletId, isTemp: false })
  }

  @backgroundMethod()
  setWalletTempStatus({ walletId, isTemp }: ById & { isTemp: boolean }) {
    // Only these two fields are passed on. Whatever else a caller's object holds doesn't reach the
    // database.
    return this.backgroundApi.localDb.setWalletTempStatus({ walletId, isTemp })
  }

  removeWallet = this.forScreens(removeWallet)
  getWalletDeviceParams = this.forScreens(getWalletDeviceParams)
  getAllWallets = this.forScreens(getAllWallets)
  getAllHwQrWalletWithDevice = this.forScreens(getAllHwQrWalletWithDevice)
  existsHwStandardWallet = this.forScreens(existsHwStandardWallet)
  getAccountDeviceSafe = this.forScreens(getAccountDeviceSafe)
  isBtcOnlyFirmwareByWalletId = this.forScreens(isBtcOnlyFirmwareByWalletId)
  checkIsWalletNotBackedUp = this.forScreens(checkIsWalletNotBackedUp)
  getHDAccountMnemonic = this.forScreens(getHDAccountMnemonic)
  getTonImportedAccountMnemonic = this.forScreens(getTonImportedAccountMnemonic)
  setWalletNameAndAvatar = this.forScreens(setWalletNameAndAvatar)
  insertWalletOrder = this.forScreens(insertWalletOrder)

  @backgroundMethod()
  getWallet(args: ById) {
    return this.backgroundApi.localDb.getWallet(args)
  }

  @backgroundMethod()
  getWalletSafe(args: ById) {
    return this.backgroundApi.localDb.getWalletSafe(args)
  }

  @backgroundMethod()
  getWallets(options?: WalletListOptions) {
    // Without options, `undefined` is passed on and the database's own defaults apply.
    return this.backgroundApi.localDb.getWallets(options)
  }

  @backgroundMethod()
  getWalletDevice(args: ById) {
    return this.backgroundApi.localDb.getWalletDevice(args)
  }

  @backgroundMethod()
  getWalletDeviceSafe(args: { walletId?: string; dbWallet?: DBWallet }) {
    // Takes a wallet's id or the wallet already read. Both are optional in the type, so a call
    // with neither compiles, and what comes back then is up to `localDb`.
    return this.backgroundApi.localDb.getWalletDeviceSafe(args)
  }

  @backgroundMethod()
  getAllDevices() {
    return this.backgroundApi.localDb.getAllDevices()
  }

  // How accounts appear in their lists, and how they leave them.

  setAccountName = this.forScreens(setAccountName)
  setUniversalIndexedAccountName = this.forScreens(setUniversalIndexedAccountName)
  /**
   * Kept to the background, unlike the two setters above it, which the screens may call.
   */
  addAccountNameChangeHistory = this.forServices(addAccountNameChangeHistory)
  insertAccountOrder = this.forScreens(insertAccountOrder)
  insertIndexedAccountOrder = this.forScreens(insertIndexedAccountOrder)
  removeAccount = this.forScreens(removeAccount)
  checkHasOpenOrder = this.forScreens(checkHasOpenOrder)
  checkHasOpenSwap = this.forScreens(checkHasOpenSwap)
  checkHasPerps = this.forScreens(checkHasPerps)
  checkHasUnsentPayment = this.forScreens(checkHasUnsentPayment)
  /**
   * Kept to the background, while the removal itself and the checks before it in this list are
   * open to the screens.
   */
  finishRemovals = this.forServices(finishRemovals)

  // Which account, with which address, a wallet or an indexed account has on a network.

  readonly normalizeAddress = memoize(normalizeAddress, { max: 500 })

  /** Depends on nothing but the stored account, so that what is kept here can't be out of date. */
  private readonly findXpubOrAddress = memoize(
    ({
      addressToLowerCase,
      ...query
    }: {
      /**
       * For EVM accounts this is Ethereum's id by the time it gets here, whichever EVM network was
       * asked for, because `getAccountXpubOrAddress` replaces it first.
       */
      networkId: string
      dbAccount: DBAccount
      addressToLowerCase: boolean
    }) => {
      // The id comes from the stored account, so the two can't disagree. `addressToLowerCase` was
      // taken out above: it concerns the builder alone, not the two look-ups.
      const account = { ...query, accountId: query.dbAccount.id }
      return buildAccountXpubOrAddress({
        // Both look-ups are handed over as functions, so the builder decides which of them runs.
        // They also have to stay arrows: `getAccountXpub` is a field that is set further down, and
        // `this.getAccountXpub` is still undefined while this memo is being constructed.
        getAccountXpubFn: () => this.getAccountXpub(account),
        getAccountAddressFn: () => this.getAccountAddressForApi(account),
        addressToLowerCase,
      })
    },
    { max: 200 },
  )

  getAccount = this.forScreens(getAccount)
  getNetworkAccount = this.forScreens(getNetworkAccount)
  getMockedAllNetworkAccount = this.forScreens(getMockedAllNetworkAccount)
  getDbAccountIdFromIndexedAccountId = this.forScreens(getDbAccountIdFromIndexedAccountId)
  getAccountsByIndexedAccounts = this.forScreens(getAccountsByIndexedAccounts)
  getNetworkAccountsInSameIndexedAccountId = this.forScreens(getNetworkAccountsInSameIndexedAccountId)
  getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes = this.forScreens(
    getNetworkAccountsInSameIndexedAccountIdWithDeriveTypes,
  )
  getSingletonAccountsOfWallet = this.forScreens(getSingletonAccountsOfWallet)
  getWalletAccountsByDeriveType = this.forScreens(getWalletAccountsByDeriveType)
  getWalletConnectDBAccounts = this.forScreens(getWalletConnectDBAccounts)
  getAllIndexedAccounts = this.forScreens(getAllIndexedAccounts)
  getAllAccounts = this.forScreens(getAllAccounts)
  getAccountCreatedNetworkId = this.forScreens(getAccountCreatedNetworkId)
  getAccountAddressInfoForApi = this.forScreens(getAccountAddressInfoForApi)

  @backgroundMethod()
  async getAccountAddressForApi(args: DelegatedArgs<typeof getAccountAddressInfoForApi>): Promise<string> {
    // A failure to find the address info rejects here too; it isn't turned into an empty string.
    return (await this.getAccountAddressInfoForApi(args)).address
  }

  /**
   * Also called by the memo above through `this`, so a change in what it accepts or returns
   * changes the stored keys of accounts as well.
   */
  getAccountXpub = this.forScreens(getAccountXpub)

  /** The key of an account in what is stored for each account: the same one on all EVM networks. */
  @backgroundMethod()
  async getAccountXpubOrAddress({
    accountId,
    networkId,
    addressToLowerCase = true,
  }: {
    accountId: string
    networkId: string
    addressToLowerCase?: boolean
  }): Promise<string | null> {
    // The account is read from the database on every call, before the memo is asked. That is what
    // lets the memo depend on the account as it is stored now and not on an earlier state of it.
    const dbAccount = await this.getDBAccountSafe({ accountId })
    // An unknown account gives `null` and leaves nothing in the memo.
    if (!dbAccount) return null
    // One object serves both the memo call and the later delete, so both mean the same entry.
    // Asked for an account on Polygon and then on Ethereum, this builds the same query twice: the
    // network becomes Ethereum's and the stored account is the same. On a network that isn't EVM,
    // the id stays as given.
    const query = {
      networkId: networkHelpers.isEvmNetwork({ networkId }) ? presetNetworksMap.eth.id : networkId,
      dbAccount,
      addressToLowerCase,
    }
    const key = await this.findXpubOrAddress(query)
    // The chain's code may just not have been at hand.
    if (!key) this.findXpubOrAddress.delete(query)
    // An empty result still goes back to the caller, who has to handle it just like `null`. Only
    // its memo entry is gone, so that the next call works the key out again.
    return key
  }

  checkAccountNetworkNotSupported = this.forScreens(checkAccountNetworkNotSupported)

  @backgroundMethod()
  async getAccountNameFromAddress(args: { networkId: string; address: string }) {
    // The address is brought to its normal form first, through a memo of up to 500 entries. The
    // database gets both spellings: the one that was asked for stays in `args`, the normal one is
    // added beside it.
    const normalizedAddress = await this.normalizeAddress(args)
    return this.backgroundApi.localDb.getAccountNameFromAddress({ ...args, normalizedAddress })
  }

  /** The names themselves are always read anew. */
  @backgroundMethod()
  clearAccountNameFromAddressCache(): void {
    this.normalizeAddress.clear()
  }

  @backgroundMethod()
  saveAccountAddresses(args: { networkId: string; account: DBAccount }) {
    return this.backgroundApi.localDb.saveAccountAddresses(args)
  }

  @backgroundMethod()
  getDBAccount(args: { accountId: string }) {
    // For callers that count on the account being there. Where an id may be out of date,
    // `getDBAccountSafe` is the one to use.
    return this.backgroundApi.localDb.getAccount(args)
  }

  @backgroundMethod()
  getDBAccountSafe(args: { accountId: string }) {
    // May come back empty for an id that isn't stored, so the result has to be checked.
    // `getAccountXpubOrAddress` relies on this to answer `null`.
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

  @backgroundMethod()
  getIndexedAccountByAccount(args: { account?: Pick<DBAccount, 'id' | 'indexedAccountId'> }) {
    // Asks for no more than two fields, so part of an account is enough, and the account itself
    // may be missing.
    return this.backgroundApi.localDb.getIndexedAccountByAccount(args)
  }

  @backgroundMethod()
  getAccountsInSameIndexedAccountId(args: { indexedAccountId: string }) {
    // Gives the accounts as they are stored. For accounts as seen on a network there is
    // `getNetworkAccountsInSameIndexedAccountId`.
    return this.backgroundApi.localDb.getAccountsInSameIndexedAccountId(args)
  }

  // What tells wallets of one seed apart from others, and what is known of their backups.

  private readonly generateAllHdAndQrWalletsHashAndXfpMutex = new Semaphore()
  /**
   * Separate from the semaphore above, so the migration and the generation of hashes don't wait
   * for each other.
   */
  private readonly backupStatusMigration = new Semaphore()

  @backgroundMethod()
  generateAllHdAndQrWalletsHashAndXfp(args: DelegatedArgs<typeof generateAllHdAndQrWalletsHashAndXfp>) {
    const { backgroundApi } = this
    // Calls are queued, not merged: a second one waits and then does a run of its own, with its
    // own arguments. The semaphore covers this method only; the functions bound below for single
    // wallets or for missing data don't take it here.
    return this.generateAllHdAndQrWalletsHashAndXfpMutex.runExclusive(() =>
      generateAllHdAndQrWalletsHashAndXfp({ ...args, backgroundApi }),
    )
  }

  generateHDWalletMissingHashAndXfp = this.forScreens(generateHDWalletMissingHashAndXfp)
  generateAllQrWalletsMissingXfp = this.forScreens(generateAllQrWalletsMissingXfp)
  generateWalletsMissingMetaSilently = this.forScreens(generateWalletsMissingMetaSilently)
  generateWalletsMissingMetaWithUserInteraction = this.forScreens(
    generateWalletsMissingMetaWithUserInteraction,
  )
  clearAllWalletHashAndXfp = this.forScreens(clearAllWalletHashAndXfp)
  runLocalSyncForIndexedAccount = this.forScreens(runLocalSyncForIndexedAccount)
  getLocalSameHDWallets = this.forScreens(getLocalSameHDWallets)
  mergeDuplicateHDWallets = this.forScreens(mergeDuplicateHDWallets)
  updateWalletsDeprecatedState = this.forScreens(updateWalletsDeprecatedState)
  updateWalletBackupStatus = this.forScreens(updateWalletBackupStatus)
  updateHdWalletsBackedUpStatusForCloudBackup = this.forScreens(updateHdWalletsBackedUpStatusForCloudBackup)

  @backgroundMethod()
  migrateHdWalletsBackedUpStatus() {
    const { backgroundApi } = this
    // A second call waits for the first and then runs the migration again, so the migration has to
    // cope with wallets that it has already handled.
    return this.backupStatusMigration.runExclusive(() => migrateHdWalletsBackedUpStatus({ backgroundApi }))
  }

  migrateHardwareLtcXPub = this.forScreens(migrateHardwareLtcXPub)

  // Derives accounts of HD, hardware and air-gap wallets, and stores them.

  buildPrepareHdOrHwIndexes = this.forServices(buildPrepareHdOrHwIndexes)

  /** Not for screens: what comes back may hold the password. */
  getPrepareHDOrHWAccountsParams = this.forServices(getPrepareHDOrHWAccountsParams)
  /**
   * This step and the next two stay in the background as well. Screens start the work through
   * `addHDOrHWAccountsFn` and don't handle the steps between.
   */
  prepareHDOrHWAccountChainExtraParams = this.forServices(prepareHDOrHWAccountChainExtraParams)
  prepareHdOrHwAccounts = this.forServices(prepareHdOrHwAccounts)
  addBatchCreatedHdOrHwAccount = this.forServices(addBatchCreatedHdOrHwAccount)
  addHDOrHWAccountsFn = this.forScreens(addHDOrHWAccountsFn)

  @backgroundMethod()
  addIndexedAccount(args: NewIndexedAccounts) {
    // Writes the indexed accounts only. This method derives no addresses for them; that is the
    // work of the functions around it.
    return this.backgroundApi.localDb.addIndexedAccount(args)
  }

  restoreAccountsToWallet = this.forScreens(restoreAccountsToWallet)
  verifyHWAccountAddresses = this.forScreens(verifyHWAccountAddresses)
  getMasterAddress = this.forScreens(getMasterAddress)
  canAutoCreateAddressInSilentMode = this.forScreens(canAutoCreateAddressInSilentMode)

  @backgroundMethod()
  createAddressIfNotExists(
    address: Omit<AddressToCreate, 'allowWatchAccount'>,
    { allowWatchAccount }: Pick<AddressToCreate, 'allowWatchAccount'> = {},
  ) {
    // The flag is a second argument and its type is left out of the first, so that allowing a
    // watched account has to be said separately. It is put after the spread, so the second
    // argument decides even when it is left out: the flag is then `undefined`, whatever the first
    // object holds.
    return createAddressIfNotExists({ ...address, allowWatchAccount, backgroundApi: this.backgroundApi })
  }

  // Accounts that stand alone: from a key, from an address, or in another wallet. And the keys of trading agents.

  addImportedAccount = this.forScreens(addImportedAccount)
  addImportedAccountWithCredential = this.forScreens(addImportedAccountWithCredential)
  addWatchingAccount = this.forScreens(addWatchingAccount)

  @backgroundMethod()
  async validateGeneralInputOfImporting({
    networkId,
    ...input
  }: GeneralInput & { networkId: string }): Promise<GeneralInputValidation> {
    // The input isn't an account yet, so the vault is chosen by network alone. `networkId` has
    // done its work with that and is not part of what the vault checks.
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    return vault.validateGeneralInput(input)
  }

  /**
   * Restoring from an input is kept to the background, this one and the next, while adding an
   * imported or watched account is open to the screens.
   */
  restoreImportedAccountByInput = this.forServices(restoreImportedAccountByInput)
  restoreWatchingAccountByInput = this.forServices(restoreWatchingAccountByInput)
  addExternalAccount = this.forScreens(addExternalAccount)
  /**
   * All three functions for agent credentials are kept to the background: making one, reading one
   * and clearing up those left over.
   */
  prepareHyperLiquidAgentCredential = this.forServices(prepareHyperLiquidAgentCredential)
  getHyperLiquidAgentCredential = this.forServices(getHyperLiquidAgentCredential)
  cleanupOrphanedHyperLiquidAgentCredentials = this.forServices(cleanupOrphanedHyperLiquidAgentCredentials)

  /**
   * Assigned as it is, without `forScreens` or `forServices`. Nothing is added to its arguments,
   * so a caller passes exactly what the imported function declares.
   */
  shouldDeleteCredential = shouldDeleteCredential

  // Reads secrets back out.

  getAllCredentials = this.forScreens(getAllCredentials)
  getCredentialDecrypt = this.forScreens(getCredentialDecrypt)
  /**
   * Also the plain function: it works on a credential that the caller already holds, where
   * `getCredentialDecrypt` above is bound to the background's services.
   */
  getCredentialDecryptFromCredential = getCredentialDecryptFromCredential
  hasTonImportedAccountMnemonic = this.forScreens(hasTonImportedAccountMnemonic)
  getNetworkSupportedExportKeyTypes = this.forScreens(getNetworkSupportedExportKeyTypes)
  exportAccountKeysByType = this.forScreens(exportAccountKeysByType)
  exportAccountSecretKey = this.forScreens(exportAccountSecretKey)
  exportAccountPublicKey = this.forScreens(exportAccountPublicKey)
  /**
   * The one export in this group that is kept to the background. The screens have
   * `exportAccountSecretKey` and `exportAccountKeysByType` instead.
   */
  getExportedPrivateKeyOfImportedAccount = this.forServices(getExportedPrivateKeyOfImportedAccount)
}
