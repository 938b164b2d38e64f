import type { BiometricResult } from '@platform/ports/biometrics'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { EReasonForNeedPassword } from '@shared/enums/password'
import type { EPasswordMode, ExplainedReason } from '@shared/enums/password'
import {
  FormerPasswordNeeded,
  KelvraLocalError,
  PasswordAlreadySetFailed,
  PasswordStrengthValidationFailed,
  WrongPassword,
} from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { Semaphore } from '@shared/helpers/Semaphore'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { DeviceParams } from '@shared/types/deviceParams'
import { decodeSensitiveTextAsync, encodeSensitiveTextAsync, ensureSensitiveTextEncoded } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'
import {
  appIsLockedAtom,
  passwordAtom,
  passwordBiologyAuthInfoAtom,
  passwordPersistAtom,
  settingsPersistAtom,
} from '@background/states/atoms'
import type { PasswordPromptTriggerData } from '@background/states/atoms'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { completeNewAccounts } from '../account/batch/completeNewAccounts'
import { biologyAuthUtils } from './biologyAuth/biologyAuthUtils'
import { getBiologyAuthPassword } from './biologyAuth/getBiologyAuthPassword'
import { handleBiologyAuthError } from './biologyAuth/handleBiologyAuthError'
import { setBiologyAuthEnable } from './biologyAuth/setBiologyAuthEnable'
import { changePassword } from './changePassword'
import { createCachedPassword } from './createCachedPassword'
import { createFirstPassword } from './createFirstPassword'
import { createPasswordErrorProtection } from './createPasswordErrorProtection'
import { createPasswordPrompt, passwordPromptTTL } from './createPasswordPrompt'
import { createSecuritySession } from './createSecuritySession'
import { getDeviceParams } from './getDeviceParams'
import { decryptByInstanceId, encryptByInstanceId } from './instanceEncryption'
import { isWalletUnderPassword } from './isWalletUnderPassword'
import { lockApp, shouldLockApp } from './lockApp'
import { promptPasswordVerify } from './promptPasswordVerify'
import type { PasswordAnswer, PasswordPromptOptions } from './promptPasswordVerify'
import { restartCloudSync } from './restartCloudSync'
import { restorePasswordStatus } from './restorePasswordStatus'
import { setPasswordSetStatus } from './setPasswordSetStatus'
import { validatePasswordSame } from './validatePasswordSame'
import { validatePasswordValidRules } from './validatePasswordValidRules'

const { CreateOrRemoveWallet, RemoveWallet } = EReasonForNeedPassword

type WalletChange = typeof CreateOrRemoveWallet | typeof RemoveWallet

const walletChanges: ReadonlySet<EReasonForNeedPassword> = new Set([CreateOrRemoveWallet, RemoveWallet])

const alwaysReentered: ReadonlySet<EReasonForNeedPassword> = new Set([
  EReasonForNeedPassword.Security,
  EReasonForNeedPassword.RevealSecret,
  EReasonForNeedPassword.ChangeProtection,
  EReasonForNeedPassword.DeveloperMode,
  EReasonForNeedPassword.DeleteBackup,
  EReasonForNeedPassword.DeleteKelvraId,
])

type Password = { password: string }
type PasswordWithMode = Password & { passwordMode?: EPasswordMode }
type WalletSecrets = {
  /** Empty where the wallet's secrets don't lie under the app password. */
  password: EncodedSensitiveText | ''
  isHardware: boolean
  isQrWallet: boolean
  deviceParams: DeviceParams | undefined
}

/**
 * Guards the app password. Every password that goes in or comes out is encoded, and the only proof of one is the
 * marker in the local database.
 */
export class ServicePassword extends ServiceBase {
  /** When the app was last locked. */
  lockedAt = 0

  private readonly cache = createCachedPassword()
  private readonly errorProtection = createPasswordErrorProtection()
  private readonly securitySession = createSecuritySession()
  private readonly prompt = createPasswordPrompt({ servicePromise: this.backgroundApi.servicePromise })
  private readonly promptPasswordVerifyMutex = new Semaphore()
  private readonly passwordChanges = new Semaphore()

  /** At start-up, for the lock page. Never rejects. */
  async init(): Promise<void> {
    await Promise.all([
      runAndLogFailure('The password status could not be read', () => this.restorePasswordStatus()),
      runAndLogFailure('The lock-out could not be read', () => this.errorProtection.shortenLockOut()),
      runAndLogFailure('The biometrics could not be read', async () => {
        const isSupport = await biologyAuthUtils.isSupportBiologyAuth()
        const authType = await biologyAuthUtils.getBiologyAuthType()
        await passwordBiologyAuthInfoAtom.set({ isSupport, authType })
      }),
    ])
  }

  @backgroundMethod()
  async setPassword(password: string, passwordMode: EPasswordMode): Promise<EncodedSensitiveText> {
    ensureSensitiveTextEncoded(password)
    await this.passwordChanges.runExclusive(async () => {
      // A second first password would make all that is stored under the first one unreadable.
      if (await this.checkPasswordSet()) throw new PasswordAlreadySetFailed()
      await this.validatePassword({ password, passwordMode, skipDBVerify: true })
      await createFirstPassword({ backgroundApi: this.backgroundApi, password, passwordMode })
    })
    return password
  }

  @backgroundMethod()
  async updatePassword(
    password: string,
    newPassword: string,
    passwordMode: EPasswordMode,
  ): Promise<EncodedSensitiveText> {
    if (!password) throw new KelvraLocalError('oldPassword is required')
    if (!newPassword) throw new KelvraLocalError('newPassword is required')
    ensureSensitiveTextEncoded(password)
    ensureSensitiveTextEncoded(newPassword)
    await this.passwordChanges.runExclusive(async () => {
      await this.validatePassword({ password, newPassword, passwordMode })
      await this.backgroundApi.serviceDBBackup.expireBackup()
      await changePassword({
        backgroundApi: this.backgroundApi,
        oldPassword: password,
        newPassword,
        passwordMode,
      })
    })
    void runAndLogFailure('The daily copy is still under the old password', () =>
      this.backgroundApi.serviceDBBackup.renewBackup(),
    )
    // Those on the drive open only with the password of their time, which may soon be forgotten.
    this.backgroundApi.serviceCloudBackup.requestAutoBackup()
    return newPassword
  }

  /** Back to the given password, or to none. */
  @backgroundMethod()
  async rollbackPassword(password?: string): Promise<void> {
    if (password) {
      // An app that was locked meanwhile stays locked.
      if (this.cache.get()) await this.setCachedPassword({ password })
      await this.saveBiologyAuthPassword(password)
      return
    }
    this.clearCachedPassword()
    await this.setPasswordSetStatus(false)
    await this.deleteBiologyAuthPassword()
  }

  @backgroundMethod()
  async setPasswordSetStatus(isSet: boolean, passwordMode?: EPasswordMode): Promise<void> {
    await setPasswordSetStatus({ isSet, passwordMode })
  }

  async restorePasswordStatus(): Promise<void> {
    const { localDb } = this.backgroundApi
    await this.passwordChanges.runExclusive(() => restorePasswordStatus({ localDb }))
  }

  @backgroundMethod()
  checkPasswordSet(): Promise<boolean> {
    return this.backgroundApi.localDb.isPasswordSet()
  }

  @backgroundMethod()
  async validatePasswordValidRules(args: PasswordWithMode): Promise<void> {
    await validatePasswordValidRules(args)
  }

  @backgroundMethod()
  async validatePasswordSame(args: Password & { newPassword: string }): Promise<void> {
    await validatePasswordSame(args)
  }

  /** With a new password the rules hold for that one, and the other is the old one. */
  @backgroundMethod()
  async validatePassword({
    password,
    passwordMode,
    newPassword,
    skipDBVerify = false,
  }: PasswordWithMode & { newPassword?: string; skipDBVerify?: boolean }): Promise<void> {
    ensureSensitiveTextEncoded(password)
    const { localDb, serviceDBBackup } = this.backgroundApi
    try {
      await validatePasswordValidRules({ password: newPassword ?? password, passwordMode })
      if (newPassword) await validatePasswordSame({ newPassword, password })
      if (!skipDBVerify) await localDb.verifyPassword({ password })
    } catch (error) {
      // The former one may have had another length.
      const isRefused = error instanceof WrongPassword || error instanceof PasswordStrengthValidationFailed
      if (!isRefused || skipDBVerify) throw error
      // A copy that can't be read excuses no entry.
      if (await serviceDBBackup.opensLaterCopy(password).catch(() => false)) throw new FormerPasswordNeeded()
      throw error
    }
  }

  /** The copy that a finger or the face unlocks is a wrong one, as after a change of the password that was cut off. */
  private isCopyWrong = false

  /** Of what the user entered, or of the copy that a finger or the face unlocks. A right one is remembered. */
  @backgroundMethod()
  async verifyPassword({
    password: entered,
    passwordMode,
    isBiologyAuth = false,
  }: PasswordWithMode & { isBiologyAuth?: boolean }): Promise<EncodedSensitiveText> {
    const password = isBiologyAuth ? await this.getBiologyAuthPassword() : entered
    ensureSensitiveTextEncoded(password)
    const check = () => this.validatePassword({ password, passwordMode })
    // While the password is being changed, the old one would still prove right and then be remembered.
    await this.passwordChanges.runExclusive(async () => {
      const clearings = this.cache.clearings()
      if (isBiologyAuth) this.isCopyWrong = true
      await (isBiologyAuth ? check() : this.errorProtection.checkEntry({ password, check }))
      if (this.isCopyWrong && !isBiologyAuth) {
        await runAndLogFailure('The copy for finger or face could not be renewed', () =>
          this.saveBiologyAuthPassword(password),
        )
      }
      this.isCopyWrong = false
      // A full disk must not keep the user out.
      await runAndLogFailure('Wrong entries could not be reset', () => this.errorProtection.reset())
      // Locked meanwhile: the password must not stay in memory behind the lock.
      if (this.cache.clearings() === clearings) await this.setCachedPassword({ password })
    })
    void this.catchUp({ password })
    return password
  }

  /** Work that needs the password and so waits for one. */
  private async catchUp({ password }: { password: EncodedSensitiveText }): Promise<void> {
    const { serviceAccount, serviceAddressBook } = this.backgroundApi
    await runAndLogFailure('Wallets could not be completed', () =>
      serviceAccount.generateAllHdAndQrWalletsHashAndXfp({ password }),
    )
    await runAndLogFailure('Wallets could not be merged', () =>
      serviceAccount.mergeDuplicateHDWallets({ password }),
    )
    // So that the saved recipients are still known once the password is forgotten.
    await runAndLogFailure('The address book could not be read', () =>
      serviceAddressBook.verifyHash({ returnValue: true, password }),
    )
    await runAndLogFailure('New accounts could not be completed', () => completeNewAccounts(this))
  }

  @backgroundMethod()
  async setCachedPassword({ password }: Password): Promise<EncodedSensitiveText> {
    ensureSensitiveTextEncoded(password)
    const { backgroundApi } = this
    const previousPassword = this.cache.get()
    await this.cache.set(password)
    void runAndLogFailure('The cloud sync could not be restarted', () =>
      restartCloudSync({ backgroundApi, previousPassword, password }),
    )
    return password
  }

  @backgroundMethod()
  getCachedPassword(): EncodedSensitiveText | undefined {
    return this.cache.get()
  }

  @backgroundMethod()
  clearCachedPassword(): void {
    this.cache.clear()
  }

  /** One dialog at a time for the whole app: who waits may find the password remembered afterwards. */
  @backgroundMethod()
  async promptPasswordVerify(options: PasswordPromptOptions = {}): Promise<PasswordAnswer> {
    const { backgroundApi } = this
    return this.promptPasswordVerifyMutex.runExclusive(async () => {
      try {
        return await promptPasswordVerify({ ...options, backgroundApi })
      } catch (error) {
        this.securitySession.forget(options.reason)
        throw error
      }
    })
  }

  @backgroundMethod()
  async promptPasswordVerifyByWallet({
    walletId,
    reason = EReasonForNeedPassword.CreateOrRemoveWallet,
    hardwareCallContext = EHardwareCallContext.USER_INTERACTION,
    isWanted,
  }: {
    walletId: string
    reason?: ExplainedReason
    hardwareCallContext?: EHardwareCallContext
    isWanted?: () => boolean
  }): Promise<WalletSecrets> {
    const { backgroundApi } = this
    const deviceParams = await getDeviceParams({ backgroundApi, walletId, hardwareCallContext })
    const { accountCreatePerf } = defaultLogger.account
    accountCreatePerf.ignoreDurationBegin()
    try {
      return {
        password: isWalletUnderPassword({ walletId })
          ? (await this.promptPasswordVerify({ reason, isWanted })).password
          : '',
        isHardware: accountHelpers.isHwWallet({ walletId }),
        isQrWallet: accountHelpers.isQrWallet({ walletId }),
        deviceParams,
      }
    } finally {
      accountCreatePerf.ignoreDurationEnd()
    }
  }

  @backgroundMethod()
  promptPasswordVerifyByAccount({
    accountId,
    ...options
  }: {
    accountId: string
    reason?: ExplainedReason
    isWanted?: () => boolean
  }): Promise<WalletSecrets> {
    const walletId = accountHelpers.getWalletIdFromAccountId({ accountId })
    return this.promptPasswordVerifyByWallet({ ...options, walletId })
  }

  /** Asks nobody: the password is empty when none is remembered. */
  @backgroundMethod()
  async getCachedPasswordOrDeviceParams({
    walletId,
  }: {
    walletId: string
  }): Promise<Omit<WalletSecrets, 'isQrWallet'>> {
    const { backgroundApi } = this
    const hardwareCallContext = EHardwareCallContext.BACKGROUND_TASK
    return {
      password: (isWalletUnderPassword({ walletId }) && this.cache.get()) || '',
      isHardware: accountHelpers.isHwWallet({ walletId }),
      deviceParams: await getDeviceParams({ backgroundApi, walletId, hardwareCallContext }),
    }
  }

  @backgroundMethod()
  async showPasswordPromptDialog(triggerData: PasswordPromptTriggerData): Promise<void> {
    await this.prompt.show(triggerData)
  }

  @backgroundMethod()
  async resolvePasswordPromptDialog(id: number, data: Password): Promise<void> {
    await this.prompt.resolve(id, data)
  }

  @backgroundMethod()
  async rejectPasswordPromptDialog(args: {
    promiseId: number
    message?: string
    error?: unknown
  }): Promise<void> {
    await this.prompt.reject(args)
  }

  @backgroundMethod()
  async cancelPasswordPromptDialog(promiseId: number): Promise<void> {
    await this.prompt.cancel(promiseId)
  }

  @backgroundMethod()
  clearPasswordPromptTimeout(): void {
    this.prompt.clearPasswordPromptTimeout()
  }

  /** Before wallets are changed whose secrets lie elsewhere: the password isn't needed, but may be wanted. */
  @backgroundMethod()
  async confirmWalletChange(reason: WalletChange = CreateOrRemoveWallet): Promise<void> {
    if (await this.isProtected(reason)) await this.promptPasswordVerify({ reason })
  }

  /** Whether the user has to enter the password although it is remembered. */
  @backgroundMethod()
  async isAlwaysReenterPassword(reason?: EReasonForNeedPassword): Promise<boolean> {
    if (!reason || !(await this.isProtected(reason))) return false
    return alwaysReentered.has(reason) || this.securitySession.visit(reason)
  }

  private async isProtected(reason: EReasonForNeedPassword): Promise<boolean> {
    if (!(await this.checkPasswordSet())) return false
    const {
      protectCreateOrRemoveWallet,
      protectCreateTransaction,
      transferAllowList = false,
    } = await settingsPersistAtom.get()
    return (
      alwaysReentered.has(reason) ||
      // An address that is added as an own account would be an allowed recipient from then on.
      (walletChanges.has(reason) && (protectCreateOrRemoveWallet || transferAllowList)) ||
      (reason === EReasonForNeedPassword.CreateTransaction && protectCreateTransaction) ||
      (reason === EReasonForNeedPassword.PayAnybody && (protectCreateTransaction || transferAllowList))
    )
  }

  @backgroundMethod()
  openPasswordSecuritySession(options?: { timeout?: number }): void {
    this.securitySession.open(options)
  }

  @backgroundMethod()
  closePasswordSecuritySession(): void {
    this.securitySession.close()
  }

  getBiologyAuthPassword = this.forScreens(getBiologyAuthPassword)

  @backgroundMethod()
  async saveBiologyAuthPassword(password: string): Promise<void> {
    ensureSensitiveTextEncoded(password)
    await biologyAuthUtils.savePassword(password)
  }

  @backgroundMethod()
  async deleteBiologyAuthPassword(): Promise<void> {
    await biologyAuthUtils.deletePassword()
  }

  @backgroundMethod()
  async setBiologyAuthEnable(enable: boolean, skipAuth = false): Promise<void> {
    await setBiologyAuthEnable({ backgroundApi: this.backgroundApi, enable, skipAuth })
  }

  @backgroundMethod()
  handleBiologyAuthError(result: BiometricResult): void {
    handleBiologyAuthError(result)
  }

  @backgroundMethod()
  async lockApp({ manual = true }: { manual?: boolean } = {}): Promise<void> {
    await lockApp({ backgroundApi: this.backgroundApi, manual })
  }

  @backgroundMethod()
  async unLockApp(): Promise<void> {
    // A finger or a face is no input on the page.
    await this.backgroundApi.serviceSetting.refreshLastActivity()
    // After a clock that ran ahead, payments would pass for begun before the lock, and be refused.
    this.lockedAt = Math.min(this.lockedAt, Date.now())
    await passwordAtom.set((state) => ({ ...state, unLock: true, manualLocking: false }))
    appEventBus.emit(EAppEventBusNames.UnlockApp)
  }

  @backgroundMethod()
  async checkLockStatus({ leastMinutes = 0 } = {}): Promise<void> {
    if (await shouldLockApp({ leastMinutes })) await this.lockApp({ manual: false })
    await this.errorProtection.shortenLockOut()
  }

  /**
   * Locks an app that was left open in sight. Even where it is to lock immediately, the user may still read for a
   * minute.
   */
  @backgroundMethod()
  async lockIfLeftOpen({ leastMinutes = 0 } = {}): Promise<void> {
    if (await appIsLockedAtom.get()) return
    if (await shouldLockApp({ leastMinutes: Math.max(leastMinutes, 1) }))
      await this.lockApp({ manual: false })
  }

  /** Who comes back to the phone hours later has forgotten what was confirmed before, or has done it in another way. */
  @backgroundMethod()
  async checkIsForgotten({ begunAt }: { begunAt: number }): Promise<boolean> {
    // A phone that has just woken locks only at the first press.
    const wasLeft = this.lockedAt > begunAt || (await shouldLockApp({ leastMinutes: 1 }))
    return wasLeft && Math.abs(Date.now() - begunAt) > passwordPromptTTL
  }

  /** In minutes. */
  @backgroundMethod()
  async setAppLockDuration(appLockDuration: number): Promise<void> {
    await passwordPersistAtom.set((state) => ({ ...state, appLockDuration }))
  }

  @backgroundMethod()
  encodeSensitiveText({ text }: { text: string }): Promise<EncodedSensitiveText> {
    return encodeSensitiveTextAsync({ text })
  }

  @backgroundMethod()
  decodeSensitiveText({ encodedText }: { encodedText: string }): Promise<string> {
    return decodeSensitiveTextAsync({ encodedText })
  }

  @backgroundMethod()
  encryptByInstanceId(text: string): Promise<string> {
    return encryptByInstanceId(text)
  }

  @backgroundMethod()
  decryptByInstanceId(text: string): Promise<string> {
    return decryptByInstanceId(text)
  }
}
