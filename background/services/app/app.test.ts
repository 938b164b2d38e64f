/*
 * Drives the reset of the app, its lock state and the count of seen guides through the services of
 * a test background. Stores are filled first, then a service is called, and the stores themselves
 * are read to see what is left. The atoms, the platform's stores and `appResetState` outlive a
 * single test, so they are put back after it.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { platform } from '@platform/index'
import { createTestBackground } from '@background/testing/createTestBackground'
import { createHdTestSet } from '@background/testing/createHdTestSet'
import {
  ESpotlightTour,
  passwordAtom,
  passwordPersistAtom,
  settingsValuePersistAtom,
  spotlightPersistAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appResetState } from '@shared/storage/appResetState'
import { appStorage } from '@shared/storage/appStorage'

afterEach(async () => {
  vi.restoreAllMocks()
  // A reset that succeeds leaves this state on, since a restart is meant to end it. It goes off
  // before the atoms are set, because what is set during a reset isn't stored.
  appResetState.endResetting()
  await passwordAtom.set(JOTAI_RESET)
  await passwordPersistAtom.set(JOTAI_RESET)
  await spotlightPersistAtom.set(JOTAI_RESET)
  await settingsValuePersistAtom.set(JOTAI_RESET)
})

/**
 * A test may call it twice to play two runs of the app. The spy sits on the shared platform, so
 * the first `restart` also counts what the second background does.
 */
function setUp() {
  const restart = vi.spyOn(platform.appRestart, 'restart')
  const { backgroundApi } = createTestBackground()
  return { backgroundApi, restart }
}

it('erases all that is stored, and nothing that comes late survives', async () => {
  const { backgroundApi, restart } = setUp()
  const { localDb, serviceApp, simpleDb } = backgroundApi
  const file = `${platform.files.documentFolder}/note.txt`
  await settingsValuePersistAtom.set({ hideValue: true })
  await simpleDb.vudad.saveAuthToken('token')
  await simpleDb.lightning.updateCredential({ address: 'a', credential: 'token' })
  const passwords = ['password', 'v4Password']
  for (const name of passwords) await platform.secureItems.set({ name, value: 'secret' })
  await platform.files.write({ path: file, content: 'a' })
  appStorage.syncStorage.set('a', 1)

  // The app still runs for a moment after it was told to start anew.
  const writeLate = async () => settingsValuePersistAtom.set(({ hideValue }) => ({ hideValue: !hideValue }))
  // Writes come at three moments: while the reset is under way, from within the restart, and after
  // the reset has returned. None may bring a setting back into the storage.
  const late: Promise<unknown>[] = []
  restart.mockImplementation(() => void late.push(writeLate()))
  const resetting = serviceApp.resetApp()
  await writeLate()
  await resetting
  await Promise.all([...late, writeLate()])

  // Proves that the restart came once and that its late write really ran. Otherwise the empty
  // stores below would say less.
  expect(late).toHaveLength(1)
  expect(await appStorage.getAllKeys()).toEqual([])
  expect(appStorage.syncStorage.getAllKeys()).toEqual([])
  expect(await simpleDb.vudad.getAuthToken()).toBe('')
  expect(await simpleDb.lightning.getRawData()).toBeUndefined()
  for (const name of passwords) expect(await platform.secureItems.get(name)).toBeUndefined()
  expect(await platform.files.info(file)).toBeUndefined()
  expect((await localDb.ready).count({ store: 'Wallet' })).toBe(0)
})

it('erases nothing when the wallets stay, and goes on', async () => {
  const { backgroundApi, restart } = setUp()
  const { localDb, serviceApp } = backgroundApi
  await settingsValuePersistAtom.set({ hideValue: true })
  // By now the daily copy and the previous version's wallets have been dealt with. The failure
  // must still stop the reset before it reaches the settings.
  vi.spyOn(localDb, 'reset').mockRejectedValue(new Error('Open in another tab'))
  await expect(serviceApp.resetApp()).rejects.toThrow('Open in another tab')
  expect(restart).not.toHaveBeenCalled()
  expect(await appStorage.getItem('g_states_v5:settingsValuePersistAtom')).toBe('{"hideValue":true}')
  // Left on, the state would keep the app from storing settings, though it goes on running.
  expect(appResetState.getIsResetting()).toBe(false)
})

it('finishes a reset during which the app was closed, but never takes newer wallets', async () => {
  const { backgroundApi, restart } = setUp()
  await settingsValuePersistAtom.set({ hideValue: true })
  // The first `clear` never settles, so the reset hangs among its erasures, as if the app had been
  // closed there. The next call reaches the real one.
  const clear = vi.spyOn(appStorage, 'clear').mockReturnValueOnce(new Promise(() => {}))
  void backgroundApi.serviceApp.resetApp()
  // Once `clear` is called, the wallets are gone and the mark of an unfinished reset is set, which
  // the next start looks for.
  await vi.waitFor(() => expect(clear).toHaveBeenCalledOnce())
  expect(await appStorage.getAllKeys()).not.toEqual([])

  appResetState.endResetting()
  // These keys include the mark. They are kept to be put back below, after the finished reset has
  // cleared them.
  const closed = appStorage.syncStorage.getAllKeys()
  // Not awaited: after finishing the reset, the status never answers, because a new page is to
  // load. The restart shows that it is done.
  void setUp().backgroundApi.serviceApp.getWalletDataStatus()
  await vi.waitFor(() => expect(restart).toHaveBeenCalledOnce())
  expect(await appStorage.getAllKeys()).toEqual([])
  expect(appStorage.syncStorage.getAllKeys()).toEqual([])

  appResetState.endResetting()
  // The mark is back, but this time there is a wallet. The status must then drop the mark and
  // leave the wallet alone, so the count of restarts stays at one.
  closed.forEach((key) => appStorage.syncStorage.set(key, true))
  const { backgroundApi: withWallet } = await createHdTestSet()
  expect(await withWallet.serviceApp.getWalletDataStatus()).toBe('ready')
  expect(appStorage.syncStorage.getAllKeys()).toEqual([])
  expect(restart).toHaveBeenCalledOnce()
})

it('tells whether the app is locked, and announces the unlocking', async () => {
  const { serviceApp, servicePassword } = setUp().backgroundApi
  await servicePassword.restorePasswordStatus()
  await servicePassword.setPasswordSetStatus(true)
  await servicePassword.lockApp()
  expect(await serviceApp.isAppLocked()).toBe(true)
  const unlocked = vi.fn()
  // Listens after the locking, so that the one call counted below comes from the unlocking. The
  // bus is shared, hence the `off`.
  appEventBus.on(EAppEventBusNames.UnlockApp, unlocked)
  await servicePassword.unLockApp()
  appEventBus.off(EAppEventBusNames.UnlockApp, unlocked)
  expect(await serviceApp.isAppLocked()).toBe(false)
  expect(unlocked).toHaveBeenCalledOnce()
})

it('knows what was seen', async () => {
  const { serviceSpotlight } = setUp().backgroundApi
  const { allNetworksInfo, referAFriend } = ESpotlightTour
  await serviceSpotlight.firstVisitTour(allNetworksInfo)
  // A plain string counts like a tour: a missing count is 0, and 0 + 1 makes it visited. The two
  // names without a count stay at 0 and unvisited.
  await serviceSpotlight.updateTourTimes({ tourName: 'an alert', manualTimes: 1 })
  const names = [allNetworksInfo, 'an alert', referAFriend, 'another']
  const visited = await Promise.all(names.map((name) => serviceSpotlight.isVisited(name)))
  expect(visited).toEqual([true, true, false, false])
})
