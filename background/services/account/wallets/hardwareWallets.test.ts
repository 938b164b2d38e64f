/*
 * Tests hardware and QR wallets through the account service, with the answers of the device
 * replaced by fixed ones. Each test calls setUp for its own background and then overrides single
 * answers where it needs a failure or a delay. The settings and the fingerprint status live in
 * atoms outside that background, so they are reset after each test. Most checks read the local
 * database again, to see what was stored and not just what was returned.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createTestBackground } from '@background/testing/createTestBackground'
import { hardwareWalletXfpStatusAtom, settingsPersistAtom } from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { createDeferred } from '@hardware-sdk/core/definitions/createDeferred'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import { DeviceNotOpenedPassphrase, UserCancelFromOutside } from '@shared/errors'
import { wait } from '@shared/helpers/timingHelpers'

/**
 * The id 'usb' differs from the 'ble' that getCompatibleConnectId answers below, so
 * createHWWalletBase also takes its path through getDeviceByQuery.
 */
const device = { connectId: 'usb', name: 'My device', deviceType: 'tarnel', deviceId: 'raw' }
/**
 * With unlocked_attach_pin set, the device counts as unwilling, and createOnDevice doesn't ask it
 * for the standard fingerprint.
 */
const features = { device_id: 'raw', label: 'Safe', unlocked_attach_pin: true }

afterEach(async () => {
  // One test fakes setTimeout. If it failed halfway, the tests after it would hang on their waits
  // without this.
  vi.useRealTimers()
  vi.restoreAllMocks()
  await settingsPersistAtom.set(JOTAI_RESET)
  await hardwareWalletXfpStatusAtom.set(JOTAI_RESET)
})

/** A device that answers. */
function setUp() {
  const { backgroundApi } = createTestBackground()
  const { localDb, serviceAccount, serviceHardware, serviceHardwareUI, servicePassword, simpleDb } =
    backgroundApi
  vi.spyOn(serviceHardware, 'getFeatures').mockResolvedValue(features)
  // The fingerprint depends on the passphrase state: 'aa--xpub' for the standard wallet,
  // 'bb--xpub' for a hidden one. Were they equal, createHWWalletBase would throw
  // PassphraseMissing.
  const calls = {
    buildHwWalletXfp: vi
      .spyOn(serviceHardware, 'buildHwWalletXfp')
      .mockImplementation(async ({ passphraseState }) => (passphraseState ? 'bb--xpub' : 'aa--xpub')),
    getPassphraseState: vi.spyOn(serviceHardware, 'getPassphraseState').mockResolvedValue('state'),
    getCompatibleConnectId: vi.spyOn(serviceHardware, 'getCompatibleConnectId').mockResolvedValue('ble'),
  }
  const { dappConnection } = simpleDb
  return { localDb, serviceAccount, serviceHardwareUI, servicePassword, dappConnection, calls }
}

it('makes the wallets of a device, and tells calls to it which one is meant', async () => {
  const { localDb, serviceAccount, calls } = setUp()
  // The type allows features to be left out, but the base function refuses that before it calls
  // the device.
  await expect(serviceAccount.createHWWallet({ device })).rejects.toThrow('features is required')
  const standard = await serviceAccount.createHWWallet({ device, features })
  const walletId = standard.wallet.id
  // The name comes from the label in the features, not from 'My device'.
  expect(standard.wallet).toMatchObject({ name: 'Safe', xfp: 'aa--xpub' })

  calls.getPassphraseState.mockResolvedValueOnce('')
  await expect(serviceAccount.createHWHiddenWallet({ walletId })).rejects.toThrow(DeviceNotOpenedPassphrase)
  // Makes the next hidden wallet a temporary one, which the check of isTemp below relies on.
  await settingsPersistAtom.set((settings) => ({ ...settings, hiddenWalletImmediately: false }))
  const hidden = await serviceAccount.createHWHiddenWallet({ walletId })
  expect(hidden.isAttachPinMode).toBe(true)
  expect(hidden.wallet).toMatchObject({ passphraseState: 'state', associatedDevice: standard.device?.id })
  // Reads the record each time, since the mark is written after the wallet was created.
  const isTemp = async () => (await localDb.getWallet({ walletId: hidden.wallet.id })).isTemp
  expect(await isTemp()).toBe(true)
  await serviceAccount.restoreTempCreatedWallet({ walletId: hidden.wallet.id })
  expect(await isTemp()).toBe(false)

  const hardwareCallContext = EHardwareCallContext.BACKGROUND_TASK
  const getParams = (id: string) =>
    serviceAccount.getWalletDeviceParams({ walletId: id, hardwareCallContext })
  // The connect id is the resolved 'ble' and not the stored 'usb'.
  expect(await getParams(walletId)).toMatchObject({
    dbDevice: { connectId: 'ble' },
    dbWallet: { id: walletId },
    deviceCommonParams: { passphraseState: undefined, useEmptyPassphrase: true },
  })
  expect((await getParams(hidden.wallet.id))?.deviceCommonParams).toEqual({
    passphraseState: 'state',
    useEmptyPassphrase: false,
  })
  // Answered from the id alone, so no wallet 'hd-1' has to exist.
  expect(await getParams('hd-1')).toBeUndefined()
  await expect(
    serviceAccount.insertWalletOrder({ targetWalletId: walletId, startWalletId: hidden.wallet.id }),
  ).rejects.toThrow('Not supported for HW hidden wallet')
})

it('lists hardware and air-gap wallets with their devices', async () => {
  const { serviceAccount } = setUp()
  const { wallet } = await serviceAccount.createHWWallet({ device, features })
  const hidden = await serviceAccount.createHWHiddenWallet({ walletId: wallet.id })
  const createQr = (deviceId: string) =>
    serviceAccount.createQrWallet({ qrDevice: { deviceId, name: 'QR', xfp: 'aa' } })
  // The first shares the device id 'raw' with the hardware wallet, the second has a device of its
  // own. They are made one after the other, which fixes their order in the list.
  const [sameDevice, alone] = [await createQr('raw'), await createQr('other')]

  type Filter = Parameters<typeof serviceAccount.getAllHwQrWalletWithDevice>[0]
  const list = async (filter?: Filter) =>
    Object.entries(await serviceAccount.getAllHwQrWalletWithDevice(filter)).map(([id, entry]) => {
      // Runs for each listed entry under every filter, so a wallet paired with the wrong device
      // fails in any of the calls below.
      expect(entry.device?.id).toBe(entry.wallet.associatedDevice)
      return id
    })
  const ids = [wallet, hidden.wallet, sameDevice.wallet, alone.wallet].map(({ id }) => id)
  expect(await list()).toEqual(ids)
  // Leaves the standard and the hidden wallet, the first two ids.
  expect(await list({ filterQrWallet: true })).toEqual(ids.slice(0, 2))
  // Of the four, ids[1] goes as a hidden wallet and ids[2] as the QR wallet on the hardware
  // wallet's device. The standard wallet and the QR wallet on 'other' remain.
  expect(await list({ filterHiddenWallet: true, skipDuplicateDevice: true })).toEqual([ids[0], ids[3]])
  expect(await serviceAccount.existsHwStandardWallet({ connectId: '', deviceId: 'raw' })).toBe(true)
  // The device 'other' is known, but just through a QR wallet, which doesn't count as a hardware
  // one.
  expect(await serviceAccount.existsHwStandardWallet({ connectId: '', deviceId: 'other' })).toBe(false)
})

it('makes no hidden wallet for who cancels while the device isn’t asked anything', async () => {
  const { localDb, serviceAccount, serviceHardwareUI, calls } = setUp()
  const { wallet } = await serviceAccount.createHWWallet({ device, features })
  const pause = createDeferred<string>()
  // Set after the standard wallet is made, so the next fingerprint request is the one for the
  // hidden wallet, and it hangs until the test lets it go.
  calls.buildHwWalletXfp.mockReturnValueOnce(pause.promise)
  const creation = serviceAccount.createHWHiddenWallet({ walletId: wallet.id })
  // The last call so far was for the standard wallet and had no passphrase state. Once one shows
  // up, the creation is waiting inside the paused request.
  await vi.waitUntil(() => calls.buildHwWalletXfp.mock.lastCall?.[0].passphraseState)
  await serviceHardwareUI.closeHardwareUiStateDialog({ connectId: 'usb', skipDeviceCancel: false })
  // The caller is told at once, though the device request is still open.
  await expect(creation).rejects.toThrow(UserCancelFromOutside)
  // Now the late answer arrives, and the creation goes on after its cancellation. The short wait
  // gives it time to reach throwIfAborted, which must stop it before the database is written.
  pause.resolve('bb--xpub')
  await wait(10)
  expect((await localDb.getAllWallets()).wallets.filter(({ passphraseState }) => passphraseState)).toEqual([])

  // The same steps without a cancellation do store a hidden wallet, which shows that the empty
  // list above came from the cancelling.
  await serviceAccount.createHWHiddenWallet({ walletId: wallet.id })
  expect((await localDb.getAllWallets()).wallets.some(({ passphraseState }) => passphraseState)).toBe(true)
})

it('disconnects sites from the hidden wallets that leave with the standard one', async () => {
  const { serviceAccount, dappConnection } = setUp()
  const { wallet } = await serviceAccount.createHWWallet({ device, features })
  const hidden = await serviceAccount.createHWHiddenWallet({ walletId: wallet.id })
  // The site is connected to the hidden wallet alone, while the removal below names the standard
  // one.
  const account = { walletId: hidden.wallet.id, accountId: 'a', address: '0xa', networkImpl: 'evm' }
  const origin = 'https://site.example'
  const storageType = 'injectedProvider'
  await dappConnection.upsertConnection({ origin, accountsInfo: [account], storageType })
  await serviceAccount.removeWallet({ walletId: wallet.id })
  // Checked without a wait, so the connection has to be gone by the time removeWallet resolves.
  expect(await dappConnection.findInjectedAccountsInfoByOrigin(origin)).toBeNull()
})

it('asks for the passcode before any device adds a wallet or keys, where that is wanted', async () => {
  const { localDb, serviceAccount, servicePassword } = setUp()
  const { wallet } = await serviceAccount.createHWWallet({ device, features })
  const qrDevice = { deviceId: 'other', name: 'QR', xfp: 'aa' }
  const { wallet: qrWallet } = await serviceAccount.createQrWallet({ qrDevice })
  // Comes after both wallets were made, since their creation asks for the same confirmation.
  vi.spyOn(servicePassword, 'confirmWalletChange').mockRejectedValue(new Error('Cancelled'))
  const airGapAccounts = [{ path: "m/44'/60'/0'", publicKey: 'of a thief' }]
  // Kept as functions, so that each change starts in the loop, where its rejection is awaited.
  const changes = [
    () => serviceAccount.createHWHiddenWallet({ walletId: wallet.id }),
    () => serviceAccount.createHWWallet({ device: { ...device, deviceId: 'new' }, features }),
    () => serviceAccount.createQrWallet({ qrDevice, airGapAccounts }),
  ]
  for (const change of changes) await expect(change()).rejects.toThrow('Cancelled')
  // The QR wallet was there before, so this covers keys added to a known device: a refusal must
  // leave its record as it was.
  expect((await localDb.getWallet({ walletId: qrWallet.id })).airGapAccountsInfoRaw).not.toContain('thief')
})

it('asks for a missing fingerprint only when the user is there', async () => {
  const { localDb, serviceAccount, calls } = setUp()
  // Calls the base function directly, where fillingXfpByCallingSdk is false by default, and so
  // gets a wallet without a fingerprint.
  const created = await serviceAccount.createHWWalletBase({ device, features })
  const walletId = created.wallet.id
  expect(calls.buildHwWalletXfp).not.toHaveBeenCalled()
  const isMissing = async () => (await hardwareWalletXfpStatusAtom.get())[walletId]?.xfpMissing
  // The silent way may not disturb the device. It just records that the xfp is missing.
  await serviceAccount.generateWalletsMissingMetaSilently({ walletId })
  expect(calls.buildHwWalletXfp).not.toHaveBeenCalled()
  expect(await isMissing()).toBe(true)

  // Only setTimeout is faked. setInterval stays real, because complete() uses it to push the faked
  // clock on.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const complete = async () => {
    // Each tick moves the clock by a second, so that delays inside the completion pass quickly. It
    // is cleared on failure too, or it would run on into later steps.
    const clock = setInterval(() => vi.advanceTimersByTime(1000))
    const completion = serviceAccount.generateWalletsMissingMetaWithUserInteraction({ walletId })
    await completion.finally(() => clearInterval(clock))
  }
  calls.buildHwWalletXfp.mockRejectedValueOnce(new Error('Unplugged'))
  await expect(complete()).rejects.toThrow('Unplugged')
  // A failed attempt must keep the mark, or nobody would know that the fingerprint is still to be
  // fetched.
  expect(await isMissing()).toBe(true)
  await complete()
  // The mocked failure was for one call, so the second attempt gets the usual answer for a wallet
  // without a passphrase state.
  expect((await localDb.getWallet({ walletId })).xfp).toBe('aa--xpub')
  expect(await isMissing()).toBe(false)
})
