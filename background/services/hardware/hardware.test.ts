/*
 * Plays the hardware services through against simulated devices: the dialogs, the wallets, the
 * life of the SDK and what is stored of a device. The start helper builds the app around the given
 * devices, and its showAddress stands for the work of a keyring. Because a question holds its call
 * up, tests start such a call without awaiting it, wait for the dialog's state, answer and then
 * await the result. The dialog and the developer settings live in atoms shared by the tests, so
 * they are reset after each one.
 */
import { afterEach, expect, it, onTestFinished, vi } from 'vitest'
import { createHardwareTestSet } from '@background/testing/createHardwareTestSet'
import {
  devSettingsPersistAtom,
  firmwareUpdateDevSettingsPersistAtom,
  hardwareUiStateAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { convertDeviceResponse } from '@chains/base/hardware/convertDeviceResponse'
import { createDeferred } from '@hardware-sdk/core/definitions/createDeferred'
import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import { PassphraseMissing } from '@shared/errors'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { appEventBus } from '@shared/eventBus/appEventBus'
import type { AppEventPayloads } from '@shared/eventBus/AppEventPayloads'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { FIRST_EVM_ADDRESS_PATH } from '@shared/constants/derivationPaths'
import { createDeviceState, type DeviceState } from '@simulated-device/firmware/DeviceState'
import { createConnectedSdk } from '@simulated-device/testing/createConnectedSdk'
import { createSimulatedDevice, type OwnerAnswers } from '@simulated-device/testing/createSimulatedDevice'
import { createSdkLoader } from './createSdkLoader'

/**
 * The first EVM address of the well-known test phrase "abandon … about" without a passphrase.
 * Getting another one means that the phrase, the path or the passphrase was mixed up.
 */
const address = '0x9858EfFD232B4033E47d90003D41EC34EcaEda94'

/**
 * Has no PIN unless a test gives one, because what the test passes is spread last.
 */
const createDevice = (state: Partial<DeviceState> = {}, answers?: OwnerAnswers) =>
  createSimulatedDevice({ state: createDeviceState({ pin: undefined, ...state }), answers })

type TestDevice = ReturnType<typeof createDevice>

/** A device whose owner hasn't pressed anything yet. */
function createAskingDevice(state?: Partial<DeviceState>) {
  // One entry for each question that the device has put to its owner, oldest first.
  const presses: ReturnType<typeof createDeferred<boolean>>[] = []
  const confirm = () => {
    const press = createDeferred<boolean>()
    presses.push(press)
    return press.promise
  }
  return Object.assign(createDevice(state, { confirm }), {
    countQuestions: () => presses.length,
    // Answers the newest question. Without one nothing happens, which the random test below relies
    // on when it presses at any moment.
    press: (isConfirmed = true) => presses.at(-1)?.resolve(isConfirmed),
  })
}

/**
 * Can also be called without devices, for what concerns stored records alone.
 */
async function start<Device extends TestDevice>(...devices: Device[]) {
  const set = await createHardwareTestSet(devices)
  const { serviceHardware, serviceHardwareUI } = set.backgroundApi
  /** Shows an address, as keyrings do. */
  const showAddress = ({ state: { bluetoothId: connectId, deviceId } }: Device) =>
    serviceHardwareUI.withHardwareProcessing(
      async () => {
        const sdk = await serviceHardware.getSDKInstance({ connectId })
        // The empty passphrase means the standard wallet, so no passphrase is asked for. Showing
        // the address on the device is what makes it ask for a button press.
        const question = { path: FIRST_EVM_ADDRESS_PATH, useEmptyPassphrase: true, showOnKelvra: true }
        // Turns a refused response into an error, so that withHardwareProcessing and the tests see
        // the failure.
        return (await convertDeviceResponse(() => sdk.evmGetAddress(connectId, deviceId, question))).address
      },
      { deviceParams: { dbDevice: { connectId } } },
    )
  return { ...set, serviceHardware, serviceHardwareUI, showAddress }
}

/** Its wallets are made as the screens make them. */
async function startWithPassphrases(device: TestDevice) {
  const { bluetoothId: connectId } = device.state
  const set = await start(device)
  const { backgroundApi, serviceHardware, serviceHardwareUI, waitForState } = set
  const { serviceAccount } = backgroundApi
  // Searches anew each time, because a restart can give the device another id and other features.
  const connect = async () => {
    const response = await serviceHardware.searchDevices()
    if (!response.success) throw new Error(response.payload.error)
    const [found] = response.payload
    if (!found) throw new Error('Nothing found')
    return { device: found, features: await serviceHardware.connect({ device: found }) }
  }
  const openHidden = async (walletId: string, passphrase: string) => {
    // Not awaited yet: it can't end before the passphrase below has been sent. The promise is
    // returned at the end, so a test can also expect it to fail.
    const creating = serviceAccount.createHWHiddenWallet({ walletId })
    await waitForState(Action.REQUEST_PASSPHRASE)
    await serviceHardwareUI.sendPassphraseToDevice({ connectId, value: passphrase })
    return creating
  }
  return { ...set, connectId, connect, openHidden }
}

// The atoms outlive a single test. A dialog left open would look like the next test's question,
// and left developer settings would change which SDK is made.
afterEach(async () => {
  await hardwareUiStateAtom.set(JOTAI_RESET)
  await devSettingsPersistAtom.set(JOTAI_RESET)
  await firmwareUpdateDevSettingsPersistAtom.set(JOTAI_RESET)
})

it('asks for a PIN where its device takes it, stored or not', async () => {
  const tarnel = createDevice({ model: 'tarnel', pin: '4711' })
  const ulvo = createDevice({ pin: '12' })
  const { showAddress, serviceHardwareUI, waitForState, backgroundApi } = await start(tarnel, ulvo)
  const connectId = tarnel.state.bluetoothId
  const type = async (pin: string) => {
    const shown = showAddress(tarnel)
    expect(await waitForState(Action.REQUEST_PIN)).toMatchObject({
      connectId,
      payload: { deviceType: 'tarnel' },
    })
    // Has to be dropped, since the question belongs to another connectId. If it got through, the
    // device would take this as its PIN and the right answer would come too late.
    await serviceHardwareUI.sendPinToDevice({ connectId: 'another', pin: '1' })
    // The app sends places on the keypad and not digits, so the simulated device translates the
    // PIN first.
    await serviceHardwareUI.sendPinToDevice({ connectId, pin: tarnel.placesOf(pin) })
    return shown
  }
  // The wrong PIN comes first, while the device is still locked. After the right one it wouldn't
  // ask again.
  await expect(type('1111')).rejects.toMatchObject({ code: Code.PinInvalid })
  expect(await type('4711')).toBe(address)
  expect(await hardwareUiStateAtom.get()).toBeUndefined()

  const seen: unknown[] = []
  // Collects the changes themselves, since a state that is soon replaced could be missed by
  // looking at the atom.
  const changeState = vi.spyOn(serviceHardwareUI, 'changeState')
  expect(await showAddress(ulvo)).toBe(address)
  // Runs each recorded change again as if no dialog were open, and notes which action it would
  // show.
  for (const [change] of changeState.mock.calls) seen.push((await change(undefined))?.action)
  expect(seen).toContain(Action.EnterPinOnDevice)
  expect(seen).not.toContain(Action.REQUEST_PIN)

  // The owner wants to type on the device only.
  const { localDb } = backgroundApi
  const { wallet } = await localDb.createHwWallet({
    device: { connectId, name: 'Tarnel', deviceType: 'tarnel' },
    features: { device_id: tarnel.state.deviceId },
  })
  // This device could take its PIN through the app, as shown above. With the setting off it must
  // not: nobody sends a PIN below, so a request would leave the call hanging.
  await localDb.updateDeviceDbSettings({
    dbDeviceId: wallet.associatedDevice ?? '',
    settings: { inputPinOnSoftware: false },
  })
  // The right PIN has unlocked it above. Without locking it again, no PIN would be needed and the
  // setting would go untested.
  tarnel.lock()
  expect(await showAddress(tarnel)).toBe(address)
})

it('takes nobody’s question away: not at the end of other work, nor of a cancel', async () => {
  const [one, other] = [createAskingDevice(), createAskingDevice()]
  const { showAddress, serviceHardware, serviceHardwareUI, waitForState } = await start(one, other)
  const asks = async ({ state }: TestDevice) =>
    expect(await waitForState(Action.REQUEST_BUTTON)).toMatchObject({ connectId: state.bluetoothId })
  const first = showAddress(one)
  await asks(one)
  one.press()
  await first
  // Right after one another, and twice at once: the newest has the device.
  const second = showAddress(one)
  await asks(one)
  // Joins the work that the second call has open on this device, so its count goes from 1 to 2.
  // When the second is interrupted, it falls to 1 and not to 0, and the third one's question stays
  // on the screen.
  const third = showAddress(one)
  await expect(second).rejects.toMatchObject({ code: Code.DeviceInterruptedFromOutside })
  await asks(one)

  // Another device's work neither covers nor closes it.
  const { bluetoothId } = other.state
  // The first device's question is open, so neither showing nor closing for the other connectId
  // may change the state.
  await serviceHardwareUI.showCheckingDeviceDialog({ connectId: bluetoothId })
  await serviceHardware.getFeatures({ connectId: bluetoothId })
  await serviceHardwareUI.closeHardwareUiStateDialog({ connectId: bluetoothId })
  await asks(one)

  // Who cancels is free at once, and what comes next isn't cancelled.
  const { bluetoothId: connectId } = one.state
  // Not awaited, so that the next call begins while the cancel may still be under way.
  void serviceHardwareUI.closeHardwareUiStateDialog({ connectId, skipDeviceCancel: false })
  await expect(third).rejects.toMatchObject({ code: Code.ActionCancelled })
  // Can't join the cancelled work, because an aborted signal makes withHardwareProcessing open a
  // new one. That one waits for the cancel to be through before it asks anything; otherwise the
  // cancel could hit this call.
  const fourth = showAddress(one)
  await asks(one)
  one.press()
  expect(await fourth).toBe(address)
  expect(await hardwareUiStateAtom.get()).toBeUndefined()
})

it('reads silently only when nobody else needs the device', async () => {
  const device = createAskingDevice()
  const { showAddress, serviceHardware, waitForState } = await start(device)
  const { bluetoothId: connectId, deviceId } = device.state
  const shown = showAddress(device)
  await waitForState(Action.REQUEST_BUTTON)
  // Both reads start while the owner still has a question to answer. They have to wait, not
  // interrupt it and not give up.
  const features = serviceHardware.getFeaturesWithoutCache({ connectId, silentMode: true })
  const read = serviceHardware.getEvmAddressByStandardWallet({
    connectId,
    deviceId,
    path: FIRST_EVM_ADDRESS_PATH,
  })
  // Gives the reads time to do harm. Had they gone to the device at once, the shown address could
  // have been interrupted, as by the newer call in the test above.
  await wait(20)
  device.press()
  expect(await shown).toBe(address)
  expect(await features).toMatchObject({ device_id: deviceId })
  expect(await read).toBe(address)
})

it('opens and closes the dialog around all of the work, and shows nothing for other wallets', async () => {
  const device = createDevice()
  const { showAddress, serviceHardwareUI, serviceHardware } = await start(device)
  // Watches whether anything asks for an SDK, which wallets without a device must not cause.
  const getSdk = vi.spyOn(serviceHardware.sdkLoader, 'getHardwareSDKInstance')
  const isOpen = async () => Boolean(await hardwareUiStateAtom.get())
  const dbDevice = { connectId: device.state.bluetoothId }
  await serviceHardwareUI.withHardwareProcessing(
    async () => {
      await showAddress(device)
      // The inner work has ended, but the outer one still counts: 2 has become 1, and the dialog
      // closes at 0.
      expect(await isOpen()).toBe(true)
    },
    { deviceParams: { dbDevice } },
  )
  expect(await isOpen()).toBe(false)
  // The work above needed the SDK. What counts is whether it is asked for from here on.
  getSdk.mockClear()

  // Opens a dialog on purpose, so that a wrong close by one of the next two calls would show.
  await serviceHardwareUI.showCheckingDeviceDialog(dbDevice)
  expect(await serviceHardwareUI.withHardwareProcessing(async () => 1, { deviceParams: undefined })).toBe(1)
  // Even a wish to cancel ends early here, because the wallet's id isn't that of a hardware
  // wallet.
  await serviceHardwareUI.closeHardwareUiStateDialog({ walletId: 'hd-1', skipDeviceCancel: false })
  expect(await isOpen()).toBe(true)
  expect(getSdk).not.toHaveBeenCalled()
})

it('shows the way on where a device is out of reach, or takes no passphrases any more', async () => {
  const device = createDevice({ hasPassphrases: true })
  const { connectId, connect, openHidden, ...app } = await startWithPassphrases(device)
  const { serviceAccount } = app.backgroundApi
  const told: unknown[] = []
  const hear = ({ errorType, payload }: AppEventPayloads[EAppEventBusNames.ShowHardwareErrorDialog]) =>
    told.push([errorType, payload?.connectId])
  appEventBus.on(EAppEventBusNames.ShowHardwareErrorDialog, hear)
  // Runs also when an expectation fails. The event bus is shared, so the listener would otherwise
  // hear later tests.
  onTestFinished(() => appEventBus.off(EAppEventBusNames.ShowHardwareErrorDialog, hear))
  const { wallet } = await serviceAccount.createHWWallet(await connect())
  const { wallet: hidden } = await openHidden(wallet.id, 'hidden')

  // Switched off on the device after the hidden wallet was stored, so the app learns of it when it
  // next needs the passphrase.
  device.change({ hasPassphrases: false })
  const account = { networkId: presetNetworksMap.eth.id, deriveType: 'default', indexes: [0] }
  const added = serviceAccount.addHDOrHWAccountsFn({ ...account, walletId: hidden.id })
  await expect(added).rejects.toMatchObject({ code: Code.DeviceNotOpenedPassphrase })
  // Taking the entries out empties the list for the next check. There is exactly one, because work
  // within other work leaves the offer to the outermost.
  expect(told.splice(0)).toEqual([['PASSPHRASES_OFF', connectId]])

  app.turnOff(device)
  await expect(app.serviceHardware.changePin(connectId)).rejects.toThrow()
  expect(told.splice(0)).toEqual([['DEVICE_NOT_FOUND', connectId]])
  // The pages that ask this show by themselves how to reach it.
  await expect(app.serviceHardware.getFeatures({ connectId })).rejects.toThrow()
  // The error still reaches the caller, but no dialog is opened on top of it.
  expect(told).toEqual([])
})

it('keeps no failed start, and listens to each SDK that it makes', async () => {
  const device = createDevice({ model: 'tarnel', pin: '1' })
  const { serviceHardware, showAddress, waitForState } = await start(device)
  const createSdk = vi.fn(async () => (await createConnectedSdk({ devices: [device] })).sdk)
  // Fails the first start alone. The loader must forget that promise, or each later call would get
  // the same error.
  createSdk.mockRejectedValueOnce(new Error('No Bluetooth'))
  serviceHardware.sdkLoader = createSdkLoader(createSdk)
  await expect(serviceHardware.init()).rejects.toThrow('No Bluetooth')
  // With unchanged settings, both calls get the very same instance.
  expect(await serviceHardware.getSDKInstance()).toBe(await serviceHardware.getSDKInstance())
  // One start that failed and one that is kept.
  expect(createSdk).toHaveBeenCalledTimes(2)

  await devSettingsPersistAtom.set({ enabled: true })
  // Other settings give the loader another key, so the next use disposes of the held SDK and makes
  // a new one.
  await firmwareUpdateDevSettingsPersistAtom.set((flags) => ({ ...flags, usePreReleaseConfig: true }))
  const shown = showAddress(device)
  // The old SDK lost its listeners when it was replaced. That the question arrives shows that the
  // new one is listened to.
  await waitForState(Action.REQUEST_PIN)
  await serviceHardware.cancel()
  await expect(shown).rejects.toMatchObject({ code: Code.ActionCancelled })
  // The cancel used the SDK at hand and didn't make a fourth.
  expect(createSdk).toHaveBeenCalledTimes(3)
})

it('makes the wallets of a device, also the one behind a passphrase, and knows them after a reset', async () => {
  const device = createDevice({ hasPassphrases: true, label: 'Mine' })
  const { connectId, connect, openHidden, ...app } = await startWithPassphrases(device)
  const { backgroundApi, serviceHardware } = app
  const { localDb, serviceAccount } = backgroundApi
  const placeholder = await serviceAccount.createHWWallet({
    ...(await connect()),
    isMockedStandardHwWallet: true,
  })
  // Refused for the placeholder as well as for the real standard wallet below, so a hidden wallet
  // can't come about without a passphrase on either way.
  await expect(openHidden(placeholder.wallet.id, '')).rejects.toThrow(PassphraseMissing)
  const { wallet } = await serviceAccount.createHWWallet(await connect())
  await expect(openHidden(wallet.id, '')).rejects.toThrow(PassphraseMissing)
  // The address is kept in lower case, unlike the constant above with its mixed case.
  expect(wallet).toMatchObject({
    name: 'Mine',
    firstEvmAddress: address.toLowerCase(),
    xfp: expect.stringMatching(/^73c5da0a--xpub/),
  })

  const hidden = await openHidden(wallet.id, 'hidden')
  const networkId = presetNetworksMap.eth.id
  const where = { walletId: hidden.wallet.id, networkId, deriveType: 'default', indexes: [0] }
  const { accounts } = await serviceAccount.addHDOrHWAccountsFn(where)
  // Differs from the standard wallet's address although the path has the same index, because the
  // passphrase leads to other keys.
  expect(accounts[0]?.address).toMatch(/^0x74af.+7a72$/i)

  // Reads both wallets afresh. The flag may be missing, which counts as false.
  const getDeprecated = async () =>
    (await Promise.all([wallet, hidden.wallet].map(({ id }) => localDb.getWallet({ walletId: id })))).map(
      ({ deprecated }) => Boolean(deprecated),
    )
  // An id other than the stored one on the same connection means that the device was reset. Both
  // wallets are marked, and the next call with the true id takes the mark away again.
  await serviceHardware.updateHwWalletsDeprecatedStatus({ connectId, deviceId: 'after a reset' })
  expect(await getDeprecated()).toEqual([true, true])
  await serviceHardware.updateHwWalletsDeprecatedStatus({ connectId, deviceId: device.state.deviceId })
  expect(await getDeprecated()).toEqual([false, false])

  // Now the device really holds another phrase. The hidden wallet must be refused, or keys of the
  // new phrase would end up under the old wallet.
  device.restart({ phrase: 'test … junk', deviceId: 'after a reset' })
  await expect(openHidden(wallet.id, 'hidden')).rejects.toMatchObject({ code: Code.DeviceCheckDeviceIdError })

  // Its phrase is there again, and the Bitcoin-only firmware tells no EVM address.
  device.restart({ phrase: 'abandon … about', deviceId: 'restored', isBitcoinOnly: true })
  const restored = await serviceAccount.createHWWallet(await connect())
  // The device id has changed and this firmware tells no EVM address, so the wallet has to be
  // recognised by something else that comes from its phrase.
  expect(restored.wallet.id).toBe(wallet.id)
  const { failedAccounts } = await backgroundApi.serviceBatchCreateAccount.addDefaultNetworkAccounts({
    walletId: wallet.id,
    indexedAccountId: `${wallet.id}--0`,
    customNetworks: [{ networkId, deriveType: 'default' }],
  })
  // An EVM network that Bitcoin-only firmware can't serve is not reported as a failure.
  expect(failedAccounts).toEqual([])
})

it('knows a hidden wallet again once its phrase was restored, though the standard one is unknown', async () => {
  const device = createDevice({ hasPassphrases: true })
  const { connectId, connect, openHidden, ...app } = await startWithPassphrases(device)
  const { localDb, serviceAccount } = app.backgroundApi
  // Adds a device as if its standard wallet were never opened: a placeholder first, then the
  // hidden wallet, then the marks for the device id that it has now.
  const addDevice = async (passphrase: string) => {
    const standard = await serviceAccount.createHWWallet({
      ...(await connect()),
      isMockedStandardHwWallet: true,
    })
    const { wallet, isOverrideWallet } = await openHidden(standard.wallet.id, passphrase)
    const { deviceId } = device.state
    await app.serviceHardware.updateHwWalletsDeprecatedStatus({ connectId, deviceId })
    return { id: wallet.id, isOverrideWallet }
  }
  const { id } = await addDevice('hidden')
  const isDeprecated = async () => (await localDb.getWallet({ walletId: id })).deprecated
  device.restart({ phrase: 'test … junk', deviceId: 'after a reset' })
  const other = await addDevice('hidden')
  // The same passphrase on another phrase is another wallet, and the first one is marked as out of
  // use.
  expect(other.id).not.toBe(id)
  expect(await isDeprecated()).toBe(true)

  device.restart({ phrase: 'abandon … about', deviceId: 'restored' })
  // Gives the first wallet back instead of making a third, and says that it took over an existing
  // one.
  expect(await addDevice('hidden')).toEqual({ id, isOverrideWallet: true })
  expect(await isDeprecated()).toBe(false)
  // The device had three ids in turn, but the restored one went back to its first record.
  expect((await localDb.getAllDevices()).devices).toHaveLength(2)
})

it('keeps what a device will say after an update, before it can be asked', async () => {
  // No device is there, so what is stored afterwards can come from the record and the update's
  // result alone.
  const { backgroundApi, serviceHardware } = await start()
  const { wallet } = await backgroundApi.localDb.createHwWallet({
    device: { connectId: 'connect', name: 'Ulvo', deviceType: 'ulvo', deviceId: 'device' },
    features: { device_id: 'device', capabilities: [1, 2, 7], kelvra_ble_version: '2.3.5' },
  })
  const update = { hasUpgrade: true, toVersion: '4.21.0' }
  const { Universal, BitcoinOnly } = EFirmwareType
  // Stores the outcome of one update and returns the features that are then on record.
  const change = async (
    fromFirmwareType: EFirmwareType,
    toFirmwareType: EFirmwareType,
    capabilities: number[],
  ) => {
    const firmware = { ...update, fromFirmwareType, toFirmwareType }
    // An unknown target version must not replace what is stored, so the Bluetooth version stays
    // 2.3.5 below.
    const ble = { ...update, toVersion: 'unknown' }
    await serviceHardware.updateDeviceVersionAfterFirmwareUpdate({
      releaseResult: {
        originalConnectId: 'connect',
        features: { capabilities },
        updateInfos: { firmware, ble, bootloader: { ...update, hasUpgrade: false } },
      },
    })
    return (await backgroundApi.localDb.getWalletDevice({ walletId: wallet.id })).featuresInfo
  }
  const known = { device_id: 'device', kelvra_firmware_version: '4.21.0', kelvra_ble_version: '2.3.5' }
  // The change to Bitcoin-only takes capability 2 away, from 1, 2, 7 to 1, 7, and sets the vendor.
  expect(await change(Universal, BitcoinOnly, [1, 2, 7])).toEqual({
    ...known,
    fw_vendor: 'Kelvra Bitcoin-only',
    capabilities: [1, 7],
  })
  // Changing the type of firmware also marks the wallet, before the device has been asked again.
  expect((await backgroundApi.localDb.getWallet({ walletId: wallet.id })).deprecated).toBe(true)
  // On the way back the vendor goes and capability 2 is added at the end. The order counts in this
  // comparison.
  expect(await change(BitcoinOnly, Universal, [1, 7])).toEqual({ ...known, capabilities: [1, 7, 2] })
})

// Lets random events run into one another for 30 rounds and checks after each burst that a new
// question still gets through. The seed in the title tells which sequence of choices to repeat,
// though timing can still differ.
it.each([1, 2, 3])(
  'shows each question and leaves none behind, whatever happens around it (%i)',
  async (seed) => {
    let state = seed
    const below = (limit: number) => {
      // The product stays below 2 to the power of 53, so the numbers remain exact. Seed 1 gives
      // 1,015,568,748, about 0.236 of the range.
      state = (state * 1_664_525 + 1_013_904_223) % 2 ** 32
      // Gives whole numbers from 0 to limit - 1. With the 0.236 from seed 1, a limit of 6 gives 1.
      return Math.floor((state / 2 ** 32) * limit)
    }
    const devices = [createAskingDevice(), createAskingDevice()] as const
    const { showAddress, serviceHardware, serviceHardwareUI, waitForState } = await start(...devices)
    const pick = () => devices[below(2)] ?? devices[0]
    // Showing an address stands here twice and so comes up twice as often as the others. Its
    // errors are swallowed, because being interrupted or cancelled is expected here.
    const events = [
      () => void showAddress(pick()).catch(() => undefined),
      () => void showAddress(pick()).catch(() => undefined),
      () => pick().press(below(2) === 0),
      () => pick().restart(),
      () =>
        serviceHardwareUI.closeHardwareUiStateDialog({
          connectId: pick().state.bluetoothId,
          skipDeviceCancel: below(2) === 0,
        }),
      () => serviceHardware.cancel(),
      () =>
        void serviceHardware
          .getFeaturesWithoutCache({ connectId: pick().state.bluetoothId, silentMode: true })
          .catch(() => undefined),
    ]
    for (let round = 0; round < 30; round += 1) {
      // Runs from 1 to 6 events, since 0 is counted too. With seed 1, the first round draws 1 and
      // so has two.
      for (let left = below(6); left >= 0; left -= 1) {
        // Not awaited, so that events overlap. The pause of 0 to 5 milliseconds shifts how they
        // meet.
        void events[below(events.length)]?.()
        await wait(below(6))
      }
      const device = pick()
      // Counted before the call, so that a question left over from the burst isn't taken for the
      // new one.
      const asked = device.countQuestions()
      const shown = showAddress(device)
      await vi.waitFor(() => expect(device.countQuestions()).toBeGreaterThan(asked))
      // That the device asks isn't enough: the dialog has to show it, and for this device,
      // whatever the events before it still do.
      await vi.waitFor(async () =>
        expect(await hardwareUiStateAtom.get()).toMatchObject({
          action: Action.REQUEST_BUTTON,
          connectId: device.state.bluetoothId,
        }),
      )
      device.press()
      expect(await shown).toBe(address)
      // Ends what the burst left running, also on the other device. Once the cancel is through,
      // the dialog has to be gone, and the next round begins without one.
      await serviceHardware.cancel()
      await serviceHardware.waitForCancel()
      await waitForState(undefined)
    }
  },
)
