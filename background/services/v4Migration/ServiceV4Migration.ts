import type { EncodedSensitiveText } from '@secret/index'
import { IncorrectPassword } from '@shared/errors'
import type { V4MigrationSummary } from '@shared/types/v4Migration'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { ServiceOptions } from '../../api/ServiceBase'
import { v4migrationAtom } from '../../states/atoms'
import { biologyAuthUtils } from '../password/biologyAuth/biologyAuthUtils'
import { buildV4WalletsForBackupSectionData } from './buildV4WalletsForBackupSectionData'
import { checkShouldMigrateV4OnMount } from './checkShouldMigrateV4OnMount'
import { getV4CustomNetworkIncludeTokens, getV4CustomRpcUrls } from './customNetworks'
import { demoShowDataOfV4Migration, demoWriteV4Sample } from './demo'
import { V4MigrationForAccount } from './managers/V4MigrationForAccount'
import { V4MigrationForAddressBook } from './managers/V4MigrationForAddressBook'
import { V4MigrationForCustomTokens } from './managers/V4MigrationForCustomTokens'
import { V4MigrationForDiscover } from './managers/V4MigrationForDiscover'
import { V4MigrationForHistory } from './managers/V4MigrationForHistory'
import { V4MigrationForSecurePassword } from './managers/V4MigrationForSecurePassword'
import { V4MigrationForSettings } from './managers/V4MigrationForSettings'
import { migrateBaseSettings } from './migrateBaseSettings'
import { prepareMigration } from './prepareMigration'
import { startV4MigrationFlow } from './startV4MigrationFlow'
import { verifyV4PasswordEqualToV5 } from './verifyV4PasswordEqualToV5'

export type V4MigrationPayload = {
  /** Opens the old phrases and keys. Missing while it isn't known, or where there was none. */
  v4password?: EncodedSensitiveText
  /** That one was found on the phone, and the user may not know it. */
  isV4PasswordStored?: boolean
  /** Today's, under which they are stored anew. */
  v5password?: EncodedSensitiveText
  /** The app had none before. */
  isOldPasswordKept?: boolean
}

/** Brings what the previous version left on the phone into this one. */
export class ServiceV4Migration extends ServiceBase {
  readonly migrationAccount: V4MigrationForAccount
  readonly migrationAddressBook: V4MigrationForAddressBook
  readonly migrationHistory: V4MigrationForHistory
  readonly migrationDiscover: V4MigrationForDiscover
  readonly migrationSettings: V4MigrationForSettings
  readonly migrationSecurePassword: V4MigrationForSecurePassword
  readonly migrationCustomTokens: V4MigrationForCustomTokens

  /** The current run. */
  migrationPayload: V4MigrationPayload | undefined
  private flow: Promise<V4MigrationSummary> | undefined

  constructor(options: ServiceOptions) {
    super(options)
    this.migrationAccount = new V4MigrationForAccount(options)
    this.migrationAddressBook = new V4MigrationForAddressBook(options)
    this.migrationHistory = new V4MigrationForHistory(options)
    this.migrationDiscover = new V4MigrationForDiscover(options)
    this.migrationSettings = new V4MigrationForSettings(options)
    this.migrationSecurePassword = new V4MigrationForSecurePassword(options)
    this.migrationCustomTokens = new V4MigrationForCustomTokens(options)
  }

  checkShouldMigrateV4OnMount = this.forScreens(checkShouldMigrateV4OnMount)
  prepareMigration = this.forScreens(prepareMigration)
  buildV4WalletsForBackupSectionData = this.forScreens(buildV4WalletsForBackupSectionData)
  getV4CustomRpcUrls = this.forScreens(getV4CustomRpcUrls)
  getV4CustomNetworkIncludeTokens = this.forScreens(getV4CustomNetworkIncludeTokens)
  demoShowDataOfV4Migration = this.forScreens(demoShowDataOfV4Migration)
  demoWriteV4Sample = this.forScreens(demoWriteV4Sample)
  migrateBaseSettings = this.forServices(migrateBaseSettings)
  verifyV4PasswordEqualToV5 = this.forServices(verifyV4PasswordEqualToV5)

  @backgroundMethod()
  async checkIfV4DbExist(): Promise<boolean> {
    return this.backgroundApi.v4dbHubs.v4localDbExists()
  }

  @backgroundMethod()
  async getMigrationLogs(): Promise<string> {
    return this.backgroundApi.v4dbHubs.logger.getLogs()
  }

  /** What can't be read may well have a password: then the address book needs no word of its own. */
  @backgroundMethod()
  async shouldMigratePassword() {
    const { logger, v4localDb } = this.backgroundApi.v4dbHubs
    return logger.runAsyncWithCatch(
      async () => {
        const isV4PasswordSet = await v4localDb.isPasswordSet()
        const items = await this.migrationAddressBook.getV4AddressBookItems()
        const isV4AddressBookAvailable = items.length > 0
        const shouldMigratePassword = isV4PasswordSet || isV4AddressBookAvailable
        return { isV4PasswordSet, isV4AddressBookAvailable, shouldMigratePassword }
      },
      {
        name: 'should migrate password check',
        logResultFn: (result) => JSON.stringify(result),
        errorResultFn: () => ({
          isV4PasswordSet: true,
          isV4AddressBookAvailable: false,
          shouldMigratePassword: true,
        }),
      },
    )
  }

  @backgroundMethod()
  async setV4Password({ v4password }: { v4password: EncodedSensitiveText }): Promise<true> {
    const isRight = await this.verifyV4PasswordEqualToV5({ v5password: v4password })
    if (!isRight) throw new IncorrectPassword()
    if (isRight === true && this.migrationPayload) {
      Object.assign(this.migrationPayload, { v4password, isV4PasswordStored: false })
    }
    return true
  }

  /** A finger or the face stands for the old password where the user may not know it. */
  @backgroundMethod()
  async confirmByBiometrics(): Promise<boolean> {
    if (!this.migrationPayload?.isV4PasswordStored) return false
    return (await biologyAuthUtils.biologyAuthenticate()).success
  }

  @backgroundMethod()
  async revealV4HdMnemonic({ hdWalletId }: { hdWalletId: string }) {
    return this.backgroundApi.v4dbHubs.logger.runAsyncWithCatch(
      () => this.migrationAccount.revealV4HdMnemonic({ hdWalletId }),
      { name: `reveal v4 hd mnemonic: ${hdWalletId}`, errorResultFn: 'throwError' },
    )
  }

  @backgroundMethod()
  async revealV4ImportedPrivateKey(account: { accountId: string; password?: string }) {
    return this.backgroundApi.v4dbHubs.logger.runAsyncWithCatch(
      () => this.migrationAccount.revealV4ImportedPrivateKey(account),
      { name: `reveal v4 imported private key: ${account.accountId}`, errorResultFn: 'throwError' },
    )
  }

  /** Called once more while it runs, it answers for the same run. */
  @backgroundMethod()
  async startV4MigrationFlow(): Promise<V4MigrationSummary> {
    this.flow ??= startV4MigrationFlow({ backgroundApi: this.backgroundApi }).finally(() => {
      this.flow = undefined
    })
    return this.flow
  }

  /** False before and after a run. */
  @backgroundMethod()
  async isMigrationPrepared(): Promise<boolean> {
    return this.migrationPayload !== undefined
  }

  /** With the last page: from now on the app locks again. */
  @backgroundMethod()
  async closeMigration(): Promise<void> {
    await v4migrationAtom.set((state) => ({ ...state, isMigrationModalOpen: false, progress: 0 }))
    const { migrationPayload } = this
    await this.flow?.catch(() => undefined)
    if (this.migrationPayload === migrationPayload) this.migrationPayload = undefined
  }

  /** Keeps the app from locking. Only while data is moved: the pages before that lead to phrases. */
  async isAtMigrationPage(): Promise<boolean> {
    const { isMigrationModalOpen, isProcessing } = await v4migrationAtom.get()
    return isMigrationModalOpen && isProcessing
  }

  async getMigrationPasswordV4(): Promise<EncodedSensitiveText | undefined> {
    return this.migrationPayload?.v4password
  }

  async getMigrationPasswordV5(): Promise<EncodedSensitiveText | undefined> {
    return this.migrationPayload?.v5password
  }

  /** The old data stays under its old password: only an open run has to know the new one. */
  async updateV4Password({ newPassword }: { oldPassword: string; newPassword: EncodedSensitiveText }) {
    if (this.migrationPayload?.v5password) this.migrationPayload.v5password = newPassword
  }
}
