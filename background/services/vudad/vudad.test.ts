/*
 * Runs the login service and the platform's login provider against the members' server that
 * runMembers starts once for the whole run. A device is a background of its own with an
 * instanceId, but the atoms are shared, so a test calls use() again whenever it turns to another
 * device. After each test the provider is signed out and the login atoms are reset, while the
 * server keeps what it has learned.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest'
import {
  notificationsDevSettingsPersistAtom,
  settingsPersistAtom,
  vudadLoginDialogAtom,
  vudadPersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { EPushProviderEventNames } from '@background/services/notification/provider/PushProviderEvents'
import { createTestBackground } from '@background/testing/createTestBackground'
import { runMembers } from '@background/testing/runMembers'
import { platform } from '@platform/index'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EAppSocketEventNames } from '@shared/enums/notification'
import { EVudadEmailOTPScene } from '@shared/enums/vudadEmailOTPScene'

const email = 'ada@example.org'
const { loginProvider } = platform

let members: Awaited<ReturnType<typeof runMembers>>
beforeAll(async () => {
  members = await runMembers()
  await notificationsDevSettingsPersistAtom.set((current) => ({ ...current, disabledWebSocket: true }))
})
afterAll(async () => {
  await members.stop()
  await notificationsDevSettingsPersistAtom.set(JOTAI_RESET)
  vi.restoreAllMocks()
})
afterEach(async () => {
  // Comes first, so that a test that broke off while offline doesn't leave the sign-out and the
  // next test without a connection.
  members.setOffline(false)
  await loginProvider.signOut()
  for (const atom of [vudadPersistAtom, vudadLoginDialogAtom, settingsPersistAtom])
    await atom.set(JOTAI_RESET)
})

/**
 * Goes the whole way of a login by e-mail: the code is read from the simulated e-mail, and the
 * token that comes back is what apiLogin takes.
 */
const signIn = async (address = email): Promise<string> => {
  const { simulatedEmail } = await loginProvider.sendCode({ email: address })
  expect(await loginProvider.signIn({ email: address, code: simulatedEmail?.code ?? '' })).toBe(true)
  return (await loginProvider.getAccessToken()) ?? ''
}

/** The states are the process's, so each device takes them over when it is its turn. */
const createDevice = (instanceId: string) => {
  const { serviceNotification, serviceVudad, simpleDb } = createTestBackground().backgroundApi
  return {
    serviceNotification,
    simpleDb,
    use: async () => {
      // The id has to be in the settings before the service is used, since the devices share this
      // atom and the last one written counts.
      await settingsPersistAtom.set((settings) => ({ ...settings, instanceId }))
      return serviceVudad
    },
  }
}

it('knows the member on both devices, also after a restart, until one signs the other out', async () => {
  const [a, b] = [createDevice('a'), createDevice('b')]
  // Blanks and a capital letter on device a, the plain address on device b: both have to lead to
  // the same member, which the comparison of atB with atA checks.
  await (await a.use()).apiLogin({ accessToken: await signIn(' Ada@example.org ') })
  const { serverUserInfo: atA } = await (await a.use()).apiFetchVudadUserInfo()
  await members.restart()
  await (await b.use()).apiLogin({ accessToken: await signIn() })
  const { serverUserInfo: atB, userInfo } = await (await b.use()).apiFetchVudadUserInfo()
  expect(atB).toEqual(atA)
  expect(userInfo).toMatchObject({ isLoggedIn: true, isEnableVudad: true, displayEmail: email })

  const service = await a.use()
  // The device that logged in last comes first. The arrays must also have the same length, so a
  // third device would fail here.
  expect(await service.apiGetVudadUserDevices()).toMatchObject([{ instanceId: 'b' }, { instanceId: 'a' }])
  const socket = members.openSocket('b')
  // Listens before the logout is sent, and waits for the connection too; otherwise the message
  // could pass before anyone hears it.
  const isTold = new Promise<void>((resolve) => socket.on(EAppSocketEventNames.vudadDeviceLogout, resolve))
  await new Promise<void>((resolve) => socket.on('connect', resolve))
  await service.apiLogoutVudadUserDevice({ instanceId: 'b' })
  await isTold
  socket.close()
  expect(await service.apiGetVudadUserDevices()).toMatchObject([{ instanceId: 'a' }])
  expect(await service.isLoggedIn()).toBe(true)

  // What the provider still has doesn't bring it back.
  const signedOut = await b.use()
  const { eventEmitter } = await b.serviceNotification.getNotificationProvider()
  // The app's own socket is switched off for these tests, so device b is given the event by hand.
  // Nothing returns when it has been handled, hence the polling.
  eventEmitter.emit(EPushProviderEventNames.member_logged_out, undefined)
  await expect.poll(() => signedOut.isLoggedIn()).toBe(false)
  const accessToken = (await loginProvider.getAccessToken()) ?? ''
  await expect(signedOut.apiLogin({ accessToken })).rejects.toThrow('login again')
})

it('stays logged in when the logout fails, and has no token left when it succeeds', async () => {
  const { use, simpleDb } = createDevice('c')
  const service = await use()
  await service.apiLogin({ accessToken: await signIn() })
  await service.apiFetchVudadUserInfo()
  members.setOffline(true)
  await expect(service.apiLogout()).rejects.toThrow()
  expect(await service.isLoggedIn()).toBe(true)
  members.setOffline(false)
  // A login that begins meanwhile isn't ended with the old one.
  const [, accessToken] = await Promise.all([service.apiLogout(), signIn()])
  // Only the service's token is gone: the sign-in that ran beside the logout has its own token,
  // which the next step uses.
  expect(await simpleDb.vudad.getAuthToken()).toBe('')
  // The logout is called first and the login right after it, without waiting. The login's token
  // has to be the one that remains.
  await Promise.all([service.apiLogout(), service.apiLogin({ accessToken })])
  expect(await simpleDb.vudad.getAuthToken()).toBe(accessToken)
})

it('ends the account by the code for just that', async () => {
  const service = await createDevice('d').use()
  await service.apiLogin({ accessToken: await signIn() })
  // Sends a code for the given scene and uses it at once to delete the account, so that the scene
  // is the only difference between the two calls.
  const ask = async (scene: EVudadEmailOTPScene) => {
    const { uuid, simulatedEmail } = await service.sendEmailOTP(scene)
    return service.apiDeleteAccount({ uuid, emailOTP: simulatedEmail?.code ?? '' })
  }
  // The code itself is right, but was sent for another purpose. That is answered with ok false,
  // not with an error.
  expect(await ask(EVudadEmailOTPScene.UpdateRebateWithdrawAddress)).toEqual({ ok: false })
  expect(await ask(EVudadEmailOTPScene.DeleteKelvraId)).toEqual({ ok: true })
  expect((await service.apiFetchVudadUserInfo()).serverUserInfo).toBeUndefined()
})

it('takes a code once, and only after few wrong ones', async () => {
  const { simulatedEmail } = await loginProvider.sendCode({ email })
  const code = simulatedEmail?.code ?? ''
  // Always another code of six digits: 000041 gives 000042, and 999999 wraps round to 000000. The
  // padding restores the zeros that Number drops.
  const wrong = String((Number(code) + 1) % 1_000_000).padStart(6, '0')
  const tryCode = (text: string) => loginProvider.signIn({ email, code: text })
  expect([await tryCode(wrong), await tryCode(code), await tryCode(code)]).toEqual([false, true, false])
  await loginProvider.sendCode({ email: 'eve@example.org' })
  const next = (await loginProvider.sendCode({ email })).simulatedEmail?.code ?? ''
  // The new code may happen to equal the wrong one. Then the first code serves, which differs from
  // wrong by one and so from next as well.
  const another = next === wrong ? code : wrong
  // Five wrong tries use the code up, so that even the right one is refused afterwards.
  for (let tries = 0; tries < 5; tries += 1) expect(await tryCode(another)).toBe(false)
  expect(await tryCode(next)).toBe(false)
  await expect(loginProvider.sendCode({ email: 'ada' })).rejects.toThrow('no e-mail address')
})

it('asks one question at a time, and leaves the new one open when the old dialog closes', async () => {
  const service = await createDevice('e').use()
  const dialogType = 'promptVudadLoginPasswordDialog'
  const getId = async () => (await vudadLoginDialogAtom.get())[dialogType]?.promiseId ?? 0
  const first = service.promptVudadLoginPasswordDialog({ isRegister: true })
  // Attached before the second question is asked, so that the rejection finds its handler when it
  // comes.
  const isCancelled = expect(first).rejects.toThrow('VudadLoginDialogCancelError')
  await expect.poll(getId).toBeGreaterThan(0)
  const firstId = await getId()
  const second = service.promptVudadLoginPasswordDialog()
  await isCancelled
  // Ids grow, so a larger one shows that the second question is now in the atom.
  await expect.poll(getId).toBeGreaterThan(firstId)
  // The old dialog closes late, with the old id. The second question must survive that, since it
  // is answered below.
  await service.cancelVudadLogin({ promiseId: firstId, dialogType })

  const promiseId = await getId()
  // A password that isn't encoded is refused, and the question stays open for the encoded one.
  await expect(service.resolveVudadLoginPasswordDialog({ promiseId, password: 'plain' })).rejects.toThrow()
  const password = await encodeSensitiveTextAsync({ text: 'secret' })
  await service.resolveVudadLoginPasswordDialog({ promiseId, password })
  expect(await second).toEqual({ masterPassword: password })
  expect(await getId()).toBe(0)
})
