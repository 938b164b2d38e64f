/*
 * Simulates several devices of one member in a single process. The persisted states and the clock
 * are global, so each device has its own background API and a snapshot of four states, which it
 * brings back when its turn begins and takes anew when the turn ends. In between it syncs, runs
 * the caller's steps and syncs again. Turns must be awaited one after the other: two at once would
 * mix up their states and clocks.
 */
import { vi } from 'vitest'
import type { BackgroundApi } from '@background/api/BackgroundApi'
import {
  passwordPersistAtom,
  settingsPersistAtom,
  vudadCloudSyncPersistAtom,
  vudadMasterPasswordPersistAtom,
  vudadPersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { createTestBackground } from '@background/testing/createTestBackground'
import { vaultFactory } from '@chains/vaultFactory'
import { platform } from '@platform/index'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EPasswordMode } from '@shared/enums/password'

/**
 * Taken before a device replaces Date.now, so that clockAhead is added to the real time and not to
 * another offset.
 */
const { now } = Date

const resetStates = async () => {
  await passwordPersistAtom.set(JOTAI_RESET)
  await vudadCloudSyncPersistAtom.set(JOTAI_RESET)
  await vudadMasterPasswordPersistAtom.set(JOTAI_RESET)
  await vudadPersistAtom.set(JOTAI_RESET)
}

/**
 * Reads the states now and returns the function that writes them back later. The settings are not
 * among them, since takeTurn sets the instance id itself.
 */
const keepStates = async () => {
  const password = await passwordPersistAtom.get()
  const sync = await vudadCloudSyncPersistAtom.get()
  const masterPassword = await vudadMasterPasswordPersistAtom.get()
  const member = await vudadPersistAtom.get()
  return async () => {
    await passwordPersistAtom.set(password)
    await vudadCloudSyncPersistAtom.set(sync)
    await vudadMasterPasswordPersistAtom.set(masterPassword)
    await vudadPersistAtom.set(member)
  }
}

/**
 * One of a member's devices, with a clock of its own. The states are the process's, so each device has its turns: it
 * hears what is new at their beginning, and tells the others at their end.
 */
export async function createMemberDevice({
  instanceId,
  passcode = '111111',
  clockAhead = 0,
}: {
  instanceId: string
  passcode?: string
  /** In milliseconds. */
  clockAhead?: number
}) {
  const { backgroundApi } = createTestBackground()
  const { servicePassword, serviceVudad, serviceVudadCloudSync } = backgroundApi
  const password = await encodeSensitiveTextAsync({ text: passcode })
  vi.spyOn(servicePassword, 'promptPasswordVerify').mockResolvedValue({ password })
  // The first turn has no snapshot yet, so it starts from reset states.
  let bringStatesBack = resetStates

  async function takeTurn<Result>(run: (api: BackgroundApi) => Promise<Result>): Promise<Result> {
    await bringStatesBack()
    // The factory is shared as well, so it has to point to this device's API before the first sync
    // of the turn.
    vaultFactory.setBackgroundApi(backgroundApi)
    await settingsPersistAtom.set((settings) => ({ ...settings, instanceId }))
    Date.now = () => now() + clockAhead
    try {
      await serviceVudadCloudSync.startServerSyncFlowSilently()
      const result = await run(backgroundApi)
      await serviceVudadCloudSync.startServerSyncFlowSilently()
      return result
    } finally {
      // This happens after a failed run, too: the real clock returns, and the states are kept as
      // far as they got.
      Date.now = now
      bringStatesBack = await keepStates()
    }
  }
  // Setting the passcode is a turn of its own, so the first snapshot already contains it.
  await takeTurn(() => servicePassword.setPassword(password, EPasswordMode.PASSCODE))

  return {
    use: takeTurn,

    /** The member signs in and enters the master password. The first device sets it. */
    join: ({
      email,
      masterPassword,
      beforeFirstSync,
    }: {
      email: string
      masterPassword: string
      beforeFirstSync?: () => void
    }): Promise<void> =>
      takeTurn(async () => {
        const { simulatedEmail } = await platform.loginProvider.sendCode({ email })
        await platform.loginProvider.signIn({ email, code: simulatedEmail?.code ?? '' })
        await serviceVudad.apiLogin({ accessToken: (await platform.loginProvider.getAccessToken()) ?? '' })
        await serviceVudad.apiFetchVudadUserInfo()
        // The answer has to be in place before cloud sync is turned on. beforeFirstSync runs when
        // the dialog is opened, after the sign-in.
        vi.spyOn(serviceVudad, 'promptVudadLoginPasswordDialog').mockImplementation(async () => {
          beforeFirstSync?.()
          return { masterPassword: await encodeSensitiveTextAsync({ text: masterPassword }) }
        })
        await serviceVudadCloudSync.turnOnCloudSync()
      }),
  }
}
