/*
 * Runs whole firmware updates against simulated devices and looks at what each device holds
 * afterwards. A common start function answers the app's requests from prepared releases, stores
 * the device with a wallet and returns helpers; a test then checks for releases, hands the result
 * to one of the two workflows and reads the device's state and the workflow atoms. A task that
 * fails leaves the workflow's promise pending until somebody retries or exits, so tests of failure
 * keep that promise, wait for the failure and only then go on.
 */
import { afterEach, expect, it, onTestFinished, vi } from 'vitest'
import {
  firmwareUpdateDevSettingsPersistAtom,
  firmwareUpdateResultVerifyAtom,
  firmwareUpdateRetryAtom,
  firmwareUpdatesDetectStatusPersistAtom,
  firmwareUpdateWorkflowRunningAtom,
  passwordAtom,
} from '@background/states/atoms'
import { JOTAI_RESET } from '@background/states/JOTAI_RESET'
import { createHardwareTestSet } from '@background/testing/createHardwareTestSet'
import { platform } from '@platform/index'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { ETranslations } from '@shared/locale/ETranslations'
import { createDeviceState, type DeviceState } from '@simulated-device/firmware/DeviceState'
import { models } from '@simulated-device/firmware/models'
import { createSimulatedDevice, type OwnerAnswers } from '@simulated-device/testing/createSimulatedDevice'
import { releaseImages, releases } from '../../../../device-host/services/hardware/releases'

// Spies and these two persisted atoms would otherwise carry over into the next test.
afterEach(async () => {
  vi.restoreAllMocks()
  await firmwareUpdatesDetectStatusPersistAtom.set(JOTAI_RESET)
  await firmwareUpdateDevSettingsPersistAtom.set(JOTAI_RESET)
})

/** An app, a device with older firmware that is stored there, and its maker's releases. */
async function start(state: Partial<DeviceState> = {}, answers: OwnerAnswers = {}) {
  vi.spyOn(platform.requests, 'send').mockImplementation(async ({ url }) => {
    // Only the path chooses the answer; the base is there so that relative URLs can be parsed. A
    // path without an image gets the release list with status 200, so a wrong path doesn't show as
    // a failed request.
    const image = releaseImages.get(new URL(url, 'http://host').pathname)
    const body = image ? image() : new TextEncoder().encode(JSON.stringify(releases))
    return { status: 200, headers: {}, url, body }
  })
  const model = state.model ?? 'ulvo'
  // What the test gives is spread last, so it wins over the missing PIN and the older builds.
  const device = createSimulatedDevice({
    state: createDeviceState({ pin: undefined, versions: models[model].builds.older, ...state }),
    answers,
  })
  // Comes after the request mock, so that what is fetched while the set is built gets its answer
  // from there.
  const set = await createHardwareTestSet([device], { fetchConfig: true })
  const { localDb, serviceFirmwareUpdate } = set.backgroundApi
  const { bluetoothId: connectId, deviceId, serialNumber } = device.state
  const { wallet } = await localDb.createHwWallet({
    device: { connectId, name: '', deviceType: model },
    features: { device_id: deviceId, kelvra_serial_no: serialNumber },
  })
  const check = async (firmwareType?: EFirmwareType) => {
    const releaseResult = await serviceFirmwareUpdate.checkAllFirmwareRelease({ connectId, firmwareType })
    if (!releaseResult) throw new Error('No release result')
    return releaseResult
  }
  // Throwing makes vi.waitFor look again, for up to 5000 ms. The error that ends the wait is about
  // the missing failure, not about the update.
  const waitForFailure = () =>
    vi.waitFor(async () => {
      const failed = await firmwareUpdateRetryAtom.get()
      if (!failed) throw new Error('Nothing has failed')
      return failed
    }, 5000)
  const readFlags = async () => [
    await firmwareUpdateWorkflowRunningAtom.get(),
    await firmwareUpdateRetryAtom.get(),
  ]
  return {
    ...set,
    device,
    connectId,
    walletId: wallet.id,
    serviceFirmwareUpdate,
    check,
    waitForFailure,
    readFlags,
  }
}

/**
 * What readFlags gives once a workflow is over: not running, and nothing to retry. The order must
 * match that of readFlags.
 */
const cleared = [false, undefined]

it('updates an Ulvo in one go, also after its connection was lost and "Retry" pressed', async () => {
  const { device, connectId, serviceFirmwareUpdate, check, waitForFailure, readFlags, turnOff, turnOn } =
    await start()
  const { newest } = models.ulvo.builds
  const releaseResult = await check()
  expect(releaseResult).toMatchObject({ hasUpgrade: true, totalPhase: ['bootloader', 'firmware', 'ble'] })

  // Bound before the spy takes its place; calling device.answer inside the mock would call the
  // mock again.
  const answer = device.answer.bind(device)
  let pieces = 0
  vi.spyOn(device, 'answer').mockImplementation((message) => {
    // The count goes on rising after the fifth piece, so the comparison holds just once and the
    // retried transfer isn't cut off again.
    if (message.type === 'EmmcFileWrite' && (pieces += 1) === 5) turnOff(device)
    return answer(message)
  })
  // Not awaited: it can't settle before the retry further down.
  const updating = serviceFirmwareUpdate.startUpdateWorkflowV2({ releaseResult })
  const { id, error } = await waitForFailure()
  expect(error).toMatchObject({ key: ETranslations.update_device_disconnected_desc })
  // A failure that waits for a retry still counts as a running workflow.
  expect(await firmwareUpdateWorkflowRunningAtom.get()).toBe(true)
  await turnOn(device)
  // Pressed twice.
  void serviceFirmwareUpdate.retryUpdateTask({ id, connectId, releaseResult })
  await serviceFirmwareUpdate.retryUpdateTask({ id, connectId, releaseResult })
  await updating
  // The phrase is compared too, since an update within the same firmware type must leave the
  // wallet on the device.
  expect(device.state).toMatchObject({ versions: newest, phrase: 'abandon … about' })
  expect(await firmwareUpdateResultVerifyAtom.get()).toEqual({
    finalFirmwareVersion: newest.firmware,
    finalBleVersion: newest.ble,
    finalBootloaderVersion: newest.boot,
  })
  expect(await readFlags()).toEqual(cleared)
  expect(await check()).toMatchObject({ hasUpgrade: false })
})

it('updates a Tarnel one by one, and marks its wallets when firmware of another type wiped it', async () => {
  const { device, walletId, backgroundApi, serviceFirmwareUpdate, check, readFlags } = await start({
    model: 'tarnel',
  })
  const restarts = vi.fn()
  // Subscribing returns the function that ends the subscription, and it runs even if an
  // expectation fails first.
  onTestFinished(device.restarts.subscribe(restarts))
  await serviceFirmwareUpdate.startUpdateWorkflow({ releaseResult: await check() })
  expect(device.state.versions).toEqual(models.tarnel.builds.newest)
  // Into the bootloader and back.
  expect(restarts).toHaveBeenCalledTimes(6)
  // A wallet that was never marked may have no such field, hence the conversion.
  const isDeprecated = async () => Boolean((await backgroundApi.localDb.getWallet({ walletId })).deprecated)
  expect(await isDeprecated()).toBe(false)

  // The versions are the newest already, so it is the other firmware type that gives this second
  // update something to install.
  await serviceFirmwareUpdate.startUpdateWorkflow({ releaseResult: await check(EFirmwareType.BitcoinOnly) })
  expect(device.state).toMatchObject({ isBitcoinOnly: true, phrase: undefined })
  expect(await isDeprecated()).toBe(true)
  expect(await readFlags()).toEqual(cleared)
})

it('ends with the user who leaves, whatever it was doing', async () => {
  // Passed on while still empty and filled in later. The first update runs without a confirm of
  // the test's own, and the second meets the one set on this same object.
  const answers: OwnerAnswers = {}
  const { device, backgroundApi, serviceFirmwareUpdate, check, waitForFailure, readFlags } = await start(
    { keepsFirmware: true, versions: models.ulvo.builds.newest },
    answers,
  )
  const releaseResult = await check(EFirmwareType.BitcoinOnly)
  // Unlocked now, so that the lock expected further down is a real change.
  await passwordAtom.set((state) => ({ ...state, unLock: true }))
  const update = () => serviceFirmwareUpdate.startUpdateWorkflowV2({ releaseResult })
  const first = update()
  // What the device runs counts, not what it took.
  expect((await waitForFailure()).error).toMatchObject({ message: 'FirmwareUpdateVersionMismatch' })
  // Ends a workflow that waits for a retry; the promise held in first rejects because of it.
  await serviceFirmwareUpdate.exitUpdateWorkflow()
  await expect(first).rejects.toMatchObject({ className: 'FirmwareUpdateExit' })
  expect(await readFlags()).toEqual(cleared)

  // The device asks whether it may restart, and nobody answers.
  const heard = vi.spyOn(device, 'answer')
  // Runs while the device waits for its owner. It locks the app, leaves the workflow and then
  // returns a promise that never settles, so the update can end only through the exit and not
  // through an answer.
  answers.confirm = async () => {
    // An app that was left alone locks nevertheless.
    await vi.waitFor(async () => {
      await backgroundApi.servicePassword.lockApp()
      expect((await passwordAtom.get()).unLock).toBe(false)
    })
    void serviceFirmwareUpdate.exitUpdateWorkflow()
    return new Promise<boolean>(() => undefined)
  }
  await expect(update()).rejects.toMatchObject({ className: 'FirmwareUpdateExit' })
  expect(await readFlags()).toEqual(cleared)
  // The update rejects without waiting for the device, so the Cancel message may arrive a little
  // later.
  await vi.waitFor(() => expect(heard).toHaveBeenLastCalledWith({ type: 'Cancel', message: {} }))
})

it.each(['ulvo', 'tarnel'] as const)(
  'brings back a device that waits in its bootloader: %s',
  async (model) => {
    const { device, serviceFirmwareUpdate, check } = await start({ model, isInBootloader: true })
    const releaseResult = await check()
    expect(releaseResult).toMatchObject({ isBootloaderMode: true, hasUpgrade: true })
    const update = model === 'ulvo' ? 'startUpdateWorkflowV2' : 'startUpdateWorkflow'
    await serviceFirmwareUpdate[update]({ releaseResult })
    expect(device.state).toMatchObject({ versions: models[model].builds.newest, isInBootloader: false })
  },
)

it('brings back Bitcoin-only firmware, of which some bootloaders tell nothing', async () => {
  const { device, connectId, backgroundApi, serviceFirmwareUpdate, check } = await start({
    model: 'tarnel',
    isBitcoinOnly: true,
  })
  // Has to happen before the restart: features read in the bootloader aren't stored, so this is
  // where the app learns which firmware type the device runs.
  await backgroundApi.serviceHardware.getFeaturesWithoutCache({ connectId })
  device.restart({ isInBootloader: true })
  const answer = device.answer.bind(device)
  vi.spyOn(device, 'answer').mockImplementation(async (request) => {
    const answered = await answer(request)
    // Other answers, and features told outside the bootloader, pass unchanged.
    if (answered.type !== 'Features' || !device.state.isInBootloader) return answered
    return { ...answered, message: { ...answered.message, fw_vendor: undefined } }
  })
  // Taken before the update, to compare with what the device holds after it.
  const { isBitcoinOnly, phrase } = device.state
  await serviceFirmwareUpdate.startUpdateWorkflow({ releaseResult: await check() })
  expect(device.state).toMatchObject({ isBitcoinOnly, phrase, isInBootloader: false })
})

it.each([
  ['of a device with a low battery', { isBatteryLow: true }, 'FirmwareUpdateBatteryTooLow'],
  ['of a bootloader that is too old', { versions: models.ulvo.builds.oldest }, 'NeedFirmwareUpgradeFromWeb'],
])('refuses an update %s before anything changes', async (_, state, code) => {
  const { device, serviceFirmwareUpdate, check, readFlags } = await start(state)
  const releaseResult = await check()
  await expect(serviceFirmwareUpdate.startUpdateWorkflowV2({ releaseResult })).rejects.toMatchObject({ code })
  // The device has shown its owner nothing, so the refusal came before any question.
  expect(device.shown).toEqual([])
  expect(await readFlags()).toEqual(cleared)
  // The case of the old bootloader ends here. The other goes on to show that a refusal isn't
  // final: the same release result serves again once the battery is charged.
  if (!device.state.isBatteryLow) return
  // Charged since.
  device.change({ isBatteryLow: false })
  await serviceFirmwareUpdate.startUpdateWorkflowV2({ releaseResult })
  expect(device.state.versions).toEqual(models.ulvo.builds.newest)
})
