/*
 * Checks the master password service through whole devices that join one member at one server,
 * both shared by all tests here. Each test makes devices with instance ids of its own, so none
 * finds another's local record. The last test removes the member's lock from that server and has a
 * new one made.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { vudadCloudSyncPersistAtom } from '@background/states/atoms'
import { runMembers } from '@background/testing/runMembers'
import { encodeSensitiveTextAsync } from '@secret/index'
import { IncorrectMasterPassword } from '@shared/errors'
import { createMemberDevice } from '../cloudSync/testing/createMemberDevice'

const member = { email: 'ada@example.org', masterPassword: 'correct horse battery' }

let members: Awaited<ReturnType<typeof runMembers>>
beforeAll(async () => {
  members = await runMembers()
})
afterAll(async () => {
  await members.stop()
  vi.restoreAllMocks()
})

/**
 * Each device gets the passcode 111111, which the tests then use as the right one.
 */
const createDevice = async (instanceId: string) => {
  const device = await createMemberDevice({ instanceId, passcode: '111111' })
  await device.join(member)
  return device
}

it('opens one secret on all devices: by the master password, and offline by the passcode', async () => {
  const passcode = await encodeSensitiveTextAsync({ text: '111111' })
  // Runs for one device after the other, since the offline switch below works on the shared
  // server.
  const readSecret = async (instanceId: string) =>
    (await createDevice(instanceId)).use(async ({ serviceMasterPassword, serviceVudad }) => {
      const { serverUserInfo } = await serviceVudad.apiFetchVudadUserInfo()
      if (!serverUserInfo) throw new Error('Not logged in')
      const verify = async (text: string) =>
        serviceMasterPassword.verifyServerMasterPasswordByServerUserInfo({
          serverUserInfo,
          masterPassword: await encodeSensitiveTextAsync({ text }),
        })
      // A beginning of the right password is still wrong. The next call shows that the failure has
      // cost nothing.
      await expect(verify('correct horse')).rejects.toThrow(IncorrectMasterPassword)
      const { securityPasswordR1 } = await verify(member.masterPassword)
      // Older apps have dropped such letters unseen.
      expect(await verify(`ß${member.masterPassword}`)).toMatchObject({ securityPasswordR1 })
      // With the server out of reach, the secret can only come from the device's own record. The
      // switch is turned back before the expectation, so a mismatch doesn't leave the others
      // offline.
      members.setOffline(true)
      const local = await serviceMasterPassword.getSecurityPasswordR1InfoSafe({ passcode })
      members.setOffline(false)
      expect(local?.securityPasswordR1).toBe(securityPasswordR1)
      return securityPasswordR1
    })
  expect(await readSecret('a')).toBe(await readSecret('b'))
})

it('ends the sync when the passcode does not open the secret, but for no other reason', async () => {
  const device = await createDevice('c')
  await device.use(async ({ serviceMasterPassword, serviceSetting }) => {
    const open = async (text: string) =>
      serviceMasterPassword.getSecurityPasswordR1InfoSafe({
        passcode: await encodeSensitiveTextAsync({ text }),
      })
    // Fails once with an ordinary error, so the first call gives undefined yet keeps the record,
    // and the second one opens it.
    vi.spyOn(serviceSetting, 'getInstanceId').mockRejectedValueOnce(new Error('The disk is busy'))
    expect(await open('111111')).toBeUndefined()
    expect(await open('111111')).toBeDefined()
    expect(await open('222222')).toBeUndefined()
    // The right passcode comes too late: 222222 has just cleared the record.
    expect(await open('111111')).toBeUndefined()
    expect((await vudadCloudSyncPersistAtom.get()).isCloudSyncEnabled).toBe(false)
  })
})

it('removes what is at the server when the master password is forgotten, and takes a new one', async () => {
  const device = await createDevice('d')
  await device.use(async ({ serviceMasterPassword, serviceVudad, serviceVudadCloudSync }) => {
    const confirm = vi.spyOn(serviceVudad, 'promptForgetMasterPasswordDialog')
    // The first question is refused, so the method never gets to the reset and the lock stays.
    confirm.mockRejectedValueOnce(new Error('Cancelled'))
    await expect(serviceMasterPassword.startForgetPassword()).rejects.toThrow('Cancelled')
    expect((await serviceVudadCloudSync.apiFetchSyncLock()).lock).toBeDefined()

    confirm.mockResolvedValueOnce(true)
    await serviceMasterPassword.startForgetPassword()
    expect((await serviceVudadCloudSync.apiFetchSyncLock()).lock).toBeUndefined()
    expect((await vudadCloudSyncPersistAtom.get()).isCloudSyncEnabled).toBe(false)
    // With the old lock gone, turning the sync on again goes the way of a first password and
    // leaves a new lock.
    await serviceVudadCloudSync.turnOnCloudSync()
    expect((await serviceVudadCloudSync.apiFetchSyncLock()).lock).toBeDefined()
  })
})
