import type { ServerCallName, ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import type { EVudadEmailOTPScene } from '@shared/enums/vudadEmailOTPScene'
import { VUDAD_LOGIN_ENDED_CODE } from '@shared/endpoints/VUDAD_LOGIN_ENDED_CODE'
import { VUDAD_MASTER_PASSWORD_CHANGED_CODE } from '@shared/endpoints/VUDAD_MASTER_PASSWORD_CHANGED_CODE'
import {
  KelvraErrorVudadLoginInvalidToken,
  KelvraErrorVudadMasterPasswordInvalid,
  KelvraServerApiError,
} from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { Semaphore } from '@shared/helpers/Semaphore'
import { wait } from '@shared/helpers/timingHelpers'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { ServerCallOptions } from '@shared/request/callServer'
import { deviceInfo } from '@shared/platformEnv/deviceInfo'
import type { VudadDevice, VudadServerUserInfo } from '@shared/types/member'
import { settingsPersistAtom, vudadLoggedOut, vudadPersistAtom } from '@background/states/atoms'
import type { VudadLoginDialogs, VudadLoginState } from '@background/states/atoms'
import { ensureSensitiveTextEncoded } from '@secret/index'
import type { EncodedSensitiveText } from '@secret/index'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { createLoginDialogs } from './createLoginDialogs'
import type { LoginDialogType } from './createLoginDialogs'

type PasswordQuestion = Partial<
  Omit<NonNullable<VudadLoginDialogs['promptVudadLoginPasswordDialog']>, 'promiseId'>
>

/** The member: who is logged in, on which devices. The outside provider that mails the codes is the screens'. */
export class ServiceVudad extends ServiceBase {
  /** A login begins without a token. Whoever reads it waits until there is one. */
  private readonly loginMutex = new Semaphore()
  private readonly dialogs = createLoginDialogs(this.backgroundApi)

  /** Has one of our own servers answer the member: who is logged in, or whom the token belongs to. */
  async callAsMember<Name extends ServerCallName>(
    name: Name,
    request: ServerRequest<Name>,
    { accessToken }: { accessToken?: string } = {},
  ): Promise<ServerReply<Name>> {
    return this.askAsMember((member) => this.backgroundApi.callServer(name, request, { member }), accessToken)
  }

  /** For calls of another form. */
  async askAsMember<Reply>(
    ask: (member: NonNullable<ServerCallOptions['member']>) => Promise<Reply>,
    accessToken?: string,
  ): Promise<Reply> {
    const token = accessToken || (await this.backgroundApi.simpleDb.vudad.getAuthToken())
    if (!token) throw new KelvraErrorVudadLoginInvalidToken()
    const { instanceId } = await settingsPersistAtom.get()
    const { displayName: deviceName = '' } = await deviceInfo.getDeviceInfo()
    try {
      return await ask({ token, instanceId, deviceName })
    } catch (error) {
      const code = error instanceof KelvraServerApiError ? error.code : undefined
      if (code === VUDAD_LOGIN_ENDED_CODE) throw new KelvraErrorVudadLoginInvalidToken()
      if (code === VUDAD_MASTER_PASSWORD_CHANGED_CODE) throw new KelvraErrorVudadMasterPasswordInvalid()
      throw error
    }
  }

  /** With the token of the outside provider. */
  @backgroundMethod()
  async apiLogin({ accessToken }: { accessToken: string }): Promise<void> {
    const { serviceReferralCode, simpleDb } = this.backgroundApi
    await this.loginMutex.runExclusive(async () => {
      if (!accessToken) return
      await simpleDb.vudad.saveAuthToken('')
      try {
        const { inviteCode, emails } = await this.callAsMember('loginVudad', {}, { accessToken })
        await simpleDb.vudad.saveAuthToken(accessToken)
        if (inviteCode) await serviceReferralCode.updateMyReferralCode(inviteCode)
        await vudadPersistAtom.set((current) => ({
          ...current,
          displayEmail: emails?.[0],
          isLoggedInOnServer: true,
        }))
      } catch (error) {
        await simpleDb.vudad.saveAuthToken('')
        throw error
      }
    })
  }

  /** A login that begins meanwhile waits, or this would end it, too. */
  @backgroundMethod()
  async apiLogout(): Promise<void> {
    await this.loginMutex.runExclusive(async () => {
      if (!(await this.backgroundApi.simpleDb.vudad.getAuthToken())) {
        const reason = 'ServiceVudad.apiLogout: simpleDb.vudad.getAuthToken() is null'
        defaultLogger.vudad.subscription.kelvraIdAtomNotLoggedIn({ reason })
        return this.setVudadPersistAtomNotLoggedIn()
      }
      try {
        await this.callAsMember('logoutVudad', {})
      } catch (error) {
        if (error instanceof KelvraErrorVudadLoginInvalidToken) {
          error.autoToast = false
          // Ended from another device: there is nothing left at the server, and this one must get out.
          await this.setVudadPersistAtomNotLoggedIn()
        }
        throw error
      }
      await this.setVudadPersistAtomNotLoggedIn()
    })
  }

  @backgroundMethod()
  async setVudadPersistAtomNotLoggedIn(): Promise<void> {
    // With a token left, the next look at the member would log in again.
    await this.backgroundApi.simpleDb.vudad.saveAuthToken('')
    await vudadPersistAtom.set(vudadLoggedOut)
    await this.backgroundApi.serviceMasterPassword.clearLocalMasterPassword()
  }

  @backgroundMethod()
  async isLoggedIn(): Promise<boolean> {
    const { isLoggedIn, isLoggedInOnServer } = await vudadPersistAtom.get()
    return isLoggedIn && isLoggedInOnServer
  }

  @backgroundMethod()
  getLocalUserInfo(): Promise<VudadLoginState> {
    return vudadPersistAtom.get()
  }

  /** Asks the server who the member is. Nothing comes back once the login has ended, here or from another device. */
  @backgroundMethod()
  async apiFetchVudadUserInfo(): Promise<{
    userInfo: VudadLoginState
    serverUserInfo: VudadServerUserInfo | undefined
  }> {
    await this.loginMutex.waitForUnlock()
    const { serviceReferralCode, serviceVudadCloudSync, simpleDb } = this.backgroundApi
    const token = await simpleDb.vudad.getAuthToken()
    const serverUserInfo = token ? await this.fetchUnlessEnded(token) : undefined
    // Somebody logged in or out meanwhile: the answer is about the one before.
    if ((await simpleDb.vudad.getAuthToken()) !== token) return this.apiFetchVudadUserInfo()
    if (!serverUserInfo) {
      const reason = 'ServiceVudad.apiFetchVudadUserInfo: simpleDb.vudad.getAuthToken() is null'
      defaultLogger.vudad.subscription.kelvraIdAtomNotLoggedIn({ reason })
      const { isLoggedInOnServer } = await vudadPersistAtom.get()
      await this.setVudadPersistAtomNotLoggedIn()
      defaultLogger.vudad.subscription.kelvraIdInvalidToken({
        url: '',
        errorCode: -1759,
        errorMessage: 'serviceVudad.apiFetchVudadUserInfo: simpleDb.vudad.getAuthToken() No auth token',
      })
      // Whoever has just logged out by themselves needn't be told.
      if (isLoggedInOnServer) appEventBus.emit(EAppEventBusNames.VudadLoginInvalidToken, undefined)
      return { userInfo: await vudadPersistAtom.get(), serverUserInfo: undefined }
    }

    void runAndLogFailure('The member could not be told of the master password', () =>
      serviceVudadCloudSync.showAlertDialogIfServerPasswordChanged({ serverUserInfo }),
    )
    const { emails, inviteCode, isEnableVudad, isVudadDeviceLimitExceeded } = serverUserInfo
    if (inviteCode) await serviceReferralCode.updateMyReferralCode(inviteCode)
    await vudadPersistAtom.set((current) => ({
      ...current,
      displayEmail: emails?.[0] ?? current.displayEmail,
      isEnableVudad,
      isVudadDeviceLimitExceeded,
      isLoggedIn: true,
      isLoggedInOnServer: true,
    }))
    return { userInfo: await vudadPersistAtom.get(), serverUserInfo }
  }

  private async fetchUnlessEnded(accessToken: string): Promise<VudadServerUserInfo | undefined> {
    try {
      return await this.callAsMember('fetchVudadUserInfo', {}, { accessToken })
    } catch (error) {
      if (error instanceof KelvraErrorVudadLoginInvalidToken) return undefined
      throw error
    }
  }

  @backgroundMethod()
  apiGetVudadUserDevices(options?: { accessToken?: string }): Promise<VudadDevice[]> {
    return this.callAsMember('fetchVudadDevices', {}, options)
  }

  /** Logs the member in again with what asked for it: the server may have refused that before, for too many devices. */
  @backgroundMethod()
  async apiLogoutVudadUserDevice({
    instanceId,
    accessToken,
  }: {
    instanceId: string
    accessToken?: string
  }): Promise<void> {
    const token = accessToken || (await this.backgroundApi.simpleDb.vudad.getAuthToken())
    await this.callAsMember('logoutVudadDevice', { instanceId }, { accessToken: token })
    await this.apiLogin({ accessToken: token })
  }

  /** Mails a code to the member. The id belongs to it. */
  @backgroundMethod()
  sendEmailOTP(scene: EVudadEmailOTPScene): Promise<ServerReply<'sendVudadEmailOTP'>> {
    return this.callAsMember('sendVudadEmailOTP', { scene })
  }

  @backgroundMethod()
  apiDeleteAccount(proof: { uuid: string; emailOTP: string }): Promise<{ ok: boolean }> {
    return this.callAsMember('deleteVudadAccount', proof)
  }

  /** For the support chat. */
  @backgroundMethod()
  apiGetCustomerJWT(): Promise<{ token?: string }> {
    return this.callAsMember('fetchCustomerJWT', {})
  }

  // Questions to the member.

  async promptVudadLoginPasswordDialog({ email = '', ...question }: PasswordQuestion = {}): Promise<{
    masterPassword: EncodedSensitiveText
  }> {
    const { password } = await this.dialogs.ask<'promptVudadLoginPasswordDialog', { password: string }>(
      'promptVudadLoginPasswordDialog',
      { ...question, email },
    )
    ensureSensitiveTextEncoded(password)
    return { masterPassword: password }
  }

  @backgroundMethod()
  async resolveVudadLoginPasswordDialog({
    promiseId,
    password,
  }: {
    promiseId: number
    password: string
  }): Promise<void> {
    ensureSensitiveTextEncoded(password)
    // The dialog shows for a moment that it was taken.
    await wait(300)
    await this.dialogs.close({ dialogType: 'promptVudadLoginPasswordDialog', promiseId })
    this.backgroundApi.servicePromise.resolveCallback({ id: promiseId, data: { password } })
  }

  /** Screens answer it through `servicePromise`. */
  promptForgetMasterPasswordDialog(): Promise<unknown> {
    return this.dialogs.ask('promptForgetMasterPasswordDialog', {})
  }

  @backgroundMethod()
  cancelVudadLogin(asked: { promiseId: number; dialogType: LoginDialogType }): Promise<void> {
    return this.dialogs.cancel(asked)
  }
}
