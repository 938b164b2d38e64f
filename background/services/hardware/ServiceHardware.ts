/*
 * Carries calls from the app to the hardware SDK, and what devices ask back to the UI. A usual
 * call looks up the id the SDK knows, runs inside the processing of serviceHardwareUI, gets the
 * SDK and turns its response into a payload or an error. Silent reads leave out the UI part.
 * Requests from devices go the other way, from SDK events through describeRequest into the UI
 * state. Calls share a pending cancellation, which getSDKInstance waits for before it hands out
 * the SDK.
 */
import { convertDeviceResponse } from '@chains/base/hardware/convertDeviceResponse'
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import type { DeviceMessage } from '@hardware-sdk/core/session/describeDevice'
import { DEVICE, UI_REQUEST } from '@hardware-sdk/core/definitions/events'
import type { SdkMessage } from '@hardware-sdk/core/definitions/events'
import type { HardwareSDK, SdkResponse } from '@hardware-sdk/core/HardwareSDK'
import { deviceHelpers } from '@hardware-sdk/deviceHelpers'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { FIRST_BTC_TAPROOT_ADDRESS_PATH } from '@shared/constants/derivationPaths'
import { EKelvraDeviceMode } from '@shared/enums/deviceMode'
import { EDeviceType } from '@shared/enums/deviceType'
import { EHardwareCallContext } from '@shared/enums/hardwareCallContext'
import type { EHardwareTransportType } from '@shared/enums/hardwareTransportType'
import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import { KelvraLocalError } from '@shared/errors'
import { getErrorText } from '@shared/errors/getErrorText'
import { devicePauses } from '@shared/hardware/devicePauses'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs, wait } from '@shared/helpers/timingHelpers'
import type { PublishedBuild, PublishedBuildsQuery } from '@shared/types/deviceAuthenticity'
import type { DeviceFacts } from '@shared/types/deviceFacts'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { DeviceResource } from '@shared/types/deviceResource'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import type { SearchDevicesResponse } from '@shared/types/searchDevicesResponse'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { readFirmwareFlags } from '../devSetting/readFirmwareFlags'
import { firmwareAuthenticate, shouldAuthenticateFirmware } from './authenticity/firmwareAuthenticate'
import { shouldAuthenticateFirmwareByHash } from './authenticity/publishedBuilds'
import { createSdkLoader } from './createSdkLoader'
import { fetchHardwareHomeScreen, getDeviceHomeScreenConfig } from './homeScreens'
import {
  getDeviceAdvanceSettings,
  getDeviceLabel,
  setDeviceHomeScreen,
  setDeviceLabel,
  setInputPinOnSoftware,
  setPassphraseEnabled,
} from './settings/deviceSettings'
import { specialProcessingEvent } from './specialProcessingEvent'
import { updateDeviceVersionAfterFirmwareUpdate } from './updateDeviceVersionAfterFirmwareUpdate'
import { updateHwWalletsDeprecatedStatus } from './updateHwWalletsDeprecatedStatus'

type ById = { connectId: string }
type OfWallet = { walletId: string }
type OfContext = { hardwareCallContext?: EHardwareCallContext }

/** What devices ask of their owner. */
const shownRequests = [
  Action.REQUEST_PIN,
  Action.REQUEST_BUTTON,
  Action.REQUEST_PASSPHRASE,
  Action.FIRMWARE_TIP,
  Action.FIRMWARE_PROGRESS,
] as const

/** The way to hardware devices. */
export class ServiceHardware extends ServiceBase {
  /** Tests have one with devices of their own. */
  sdkLoader = createSdkLoader()
  /**
   * The instance whose events are being listened to. Without it, each call for the SDK would add
   * the listeners again and a single request would be handled several times.
   */
  private heardSdk: HardwareSDK | undefined
  /**
   * Set while a cancellation is under way and undefined otherwise. Further cancels join it, and
   * getSDKInstance waits for it.
   */
  private cancelling: Promise<void> | undefined

  /** At the start of an app that shows a hardware wallet. */
  @backgroundMethod()
  async init(): Promise<void> {
    // Getting the instance is also what registers the listeners, so requests can be shown from the
    // first call on.
    await this.getSDKInstance()
  }

  /** Ready for calls. What began to be cancelled before is over by then. */
  async getSDKInstance(_call: Partial<ById> & OfContext = {}): Promise<HardwareSDK> {
    // Without this wait, a cancellation that is still in its pause would end the call about to
    // begin.
    await this.waitForCancel()
    // Read anew for each call, so that the loader hears of flags that have changed since.
    const { usePreReleaseConfig, showDeviceDebugLogs } = await readFirmwareFlags()
    try {
      const sdk = await this.sdkLoader.getHardwareSDKInstance({
        isPreRelease: usePreReleaseConfig,
        debugMode: showDeviceDebugLogs,
      })
      // Compared by identity: only an instance that hasn't been heard yet gets listeners.
      if (sdk !== this.heardSdk) this.registerSdkEvents(sdk)
      this.heardSdk = sdk
      return sdk
    } catch (error) {
      // Shown here and thrown on as well, so a caller has to handle the failure but needn't
      // announce it.
      this.backgroundApi.serviceApp.showToast({ method: 'error', title: getErrorText(error) })
      throw error
    }
  }

  /**
   * The handlers start their work and don't wait for it, so the SDK isn't held up by the UI or the
   * database.
   */
  private registerSdkEvents(sdk: HardwareSDK): void {
    const { serviceHardwareUI } = this.backgroundApi
    for (const type of shownRequests) {
      // The UI gets a function instead of a finished state, so describeRequest starts only when
      // changeState calls it.
      sdk.on(
        type,
        ({ payload }) => void serviceHardwareUI.changeState(() => this.describeRequest(type, payload)),
      )
    }
    // An event without a payload falls back to an empty object and ends at the check below.
    sdk.on(DEVICE.FEATURES, ({ payload: { features } = {} }) => {
      if (!features) return
      // Nobody awaits this write, so a failure is logged here; otherwise it would be an unhandled
      // rejection.
      void runAndLogFailure('What a device told could not be kept', () => this.keepFeatures(features))
    })
    sdk.on(UI_REQUEST.CLOSE_UI_WINDOW, () => void serviceHardwareUI.changeState(() => undefined))
  }

  /**
   * Turns a raw request into what the UI state holds. The action returned is the one
   * specialProcessingEvent decides on, which may differ from the type that came in, while the
   * connect id is taken from the request itself. A request that names no device is described as
   * coming from one of unknown type in normal mode.
   */
  private async describeRequest(type: Action, asked: SdkMessage['payload']) {
    const { device, passphraseState } = asked ?? {}
    const connectId = device?.connectId ?? ''
    const { uiRequestType: action, payload } = await this.specialProcessingEvent({
      originEvent: { type, payload: asked },
      usedPayload: {
        uiRequestType: type,
        eventType: type,
        deviceType: device?.deviceType ?? EDeviceType.Unknown,
        deviceId: device?.deviceId ?? '',
        connectId,
        deviceMode: EKelvraDeviceMode[device?.mode ?? 'normal'],
        isBootloaderMode: device?.mode === 'bootloader',
        passphraseState,
        rawPayload: asked,
      },
    })
    return { action, connectId, payload }
  }

  specialProcessingEvent = this.forServices(specialProcessingEvent)

  /** Ends what devices do, also what they ask. Returns at once. */
  @backgroundMethod()
  async cancel({ connectId, walletId }: Partial<ById & OfWallet> = {}): Promise<void> {
    // The wallet counts only when no connect id is given. A software wallet alone has nothing to
    // cancel, whereas a call with neither id goes on and cancels.
    const isOfSoftware = !connectId && walletId && !accountHelpers.isHwWallet({ walletId })
    // Asks for the current instance instead of loading one: where no SDK has been loaded, no
    // device can be busy through it.
    if (isOfSoftware || !this.sdkLoader.getCurrentInstance()) return
    // Not awaited, which lets the caller go on at once. Two cancels in quick succession share one
    // run, and the reset at its end lets a later one start afresh.
    this.cancelling ??= this.runCancel().finally(() => {
      this.cancelling = undefined
    })
  }

  private async runCancel(): Promise<void> {
    // The cancellation is already on record during this pause, so calls that ask for the SDK now
    // queue up behind it.
    await wait(devicePauses.beforeCancel)
    // The instance is looked up again after the pause, and the optional call covers the case that
    // there is none. A failure is logged, as the one who cancelled has long gone on.
    await runAndLogFailure('A device could not be cancelled', async () =>
      (await this.sdkLoader.getCurrentInstance())?.cancel(),
    )
  }

  /** It ends whatever runs, also what has begun since. */
  async waitForCancel(): Promise<void> {
    // Goes straight on when nothing is being cancelled, since there is no promise to wait for.
    await this.cancelling
  }

  /** The id by which the SDK finds a device, whichever of its ids is given. */
  @backgroundMethod()
  async getCompatibleConnectId({
    connectId,
    featuresDeviceId,
    features,
    hardwareCallContext,
  }: Partial<ById> & OfContext & { featuresDeviceId?: string; features?: DeviceFeatures }): Promise<string> {
    // Only a firmware update may go without a connect id, and only when neither a device id nor
    // features are given. If one of those is there, the missing id is an error even during an
    // update.
    if (!connectId) {
      const isAny =
        hardwareCallContext === EHardwareCallContext.UPDATE_FIRMWARE && !featuresDeviceId && !features
      if (isAny) return ''
      throw new KelvraLocalError('connectId is required')
    }
    const device = await this.backgroundApi.localDb.getDeviceByQuery({
      connectId,
      featuresDeviceId,
      features,
    })
    // A device that isn't stored keeps the id that was given, and so does a stored one that has no
    // connect id of its own.
    return device?.connectId || connectId
  }

  /** One call for somebody who waits for it. */
  private async callDevice<Payload>(
    {
      connectId: givenId,
      hardwareCallContext,
      helpsToReach = false,
    }: Partial<ById> & OfContext & { helpsToReach?: boolean },
    call: (sdk: HardwareSDK, connectId: string) => Promise<SdkResponse<Payload>>,
  ): Promise<Payload> {
    // Done before the processing starts, so a missing id fails without the UI having begun
    // anything.
    const connectId = await this.getCompatibleConnectId({ connectId: givenId, hardwareCallContext })
    return this.backgroundApi.serviceHardwareUI.withHardwareProcessing(
      async (signal) => {
        // May take a while, as it waits for a pending cancellation and perhaps for the SDK to
        // load.
        const sdk = await this.getSDKInstance({ connectId, hardwareCallContext })
        // An aborted signal doesn't stop this function by itself. Without the check, a call
        // cancelled while the SDK was being fetched would still go out to the device.
        signal?.throwIfAborted()
        // Passed as a function, so that the call begins inside the conversion.
        return convertDeviceResponse(() => call(sdk, connectId))
      },
      { deviceParams: { dbDevice: { connectId } }, hideCheckingDeviceLoading: true, helpsToReach },
    )
  }

  /** For what the user sets on a device: no page says how to reach it. */
  private changeDevice<Payload>(
    connectId: string,
    call: (sdk: HardwareSDK, connectId: string) => Promise<SdkResponse<Payload>>,
  ): Promise<Payload> {
    return this.callDevice({ connectId, helpsToReach: true }, call)
  }

  /** One search. */
  @backgroundMethod()
  async searchDevices(): Promise<SearchDevicesResponse> {
    // Runs outside the UI processing, and the SDK's response is returned as it came, without
    // convertDeviceResponse.
    const sdk = await this.getSDKInstance()
    return sdk.searchDevices()
  }

  /** Fails when the device can't be reached. */
  @backgroundMethod()
  async connect({
    device: { connectId },
    hardwareCallContext,
  }: OfContext & { device: Partial<ById> & { deviceId?: string } }): Promise<DeviceFeatures> {
    // Makes the same exception for updates as getCompatibleConnectId, but refuses with a message
    // that names the connection.
    if (!connectId && hardwareCallContext !== EHardwareCallContext.UPDATE_FIRMWARE) {
      throw new KelvraLocalError('hardware connect ERROR: connectId is undefined')
    }
    // Reading the features is the test of whether the device can be reached. Unlike
    // getFeaturesWithoutCache, this doesn't hand them to keepFeatures.
    return this.callDevice({ connectId, hardwareCallContext }, (sdk, id) => sdk.getFeatures(id))
  }

  @backgroundMethod()
  getFeatures({ connectId }: ById): Promise<DeviceFeatures> {
    // The device is asked each time, with the defaults: failures are shown, and a connect id is
    // required.
    return this.getFeaturesWithoutCache({ connectId })
  }

  @backgroundMethod()
  async getFeaturesByWallet({ walletId }: OfWallet): Promise<DeviceFeatures> {
    const { connectId } = await this.backgroundApi.localDb.getWalletDevice({ walletId })
    return this.getFeatures({ connectId })
  }

  /** As the device tells them now. What is stored of it follows. */
  @backgroundMethod()
  async getFeaturesWithoutCache({
    connectId,
    params: { detectBootloaderDevice, allowEmptyConnectId } = {},
    silentMode = false,
    hardwareCallContext,
  }: Partial<ById> &
    OfContext & {
      params?: {
        /** Fails for a device that waits in its bootloader. */
        detectBootloaderDevice?: boolean
        /** Asks the only device that is near. */
        allowEmptyConnectId?: boolean
      }
      /** Waits for what others do with the device, and shows nothing when it fails. */
      silentMode?: boolean
    }): Promise<DeviceFeatures> {
    // Silence has to be told twice: to the SDK here, and to convertDeviceResponse below.
    const call = { detectBootloaderDevice, isSilent: silentMode }
    // Permission to go without an id changes nothing when an id is given.
    const isAny = !connectId && allowEmptyConnectId
    // Both cases go to the SDK directly and skip withHardwareProcessing. They still differ in how
    // they fail: a read without an id shows its error unless silentMode is set too.
    if (silentMode || isAny) {
      const id = isAny ? '' : await this.getCompatibleConnectId({ connectId, hardwareCallContext })
      const sdk = await this.getSDKInstance()
      return this.keepFeatures(await convertDeviceResponse(() => sdk.getFeatures(id, call), { silentMode }))
    }
    const features = await this.callDevice({ connectId, hardwareCallContext }, (sdk, id) =>
      sdk.getFeatures(id, call),
    )
    return this.keepFeatures(features)
  }

  /**
   * Serves direct reads as well as the features event. It returns what it was given, also when
   * nothing was stored, so callers can pass the result straight on.
   */
  private async keepFeatures(features: DeviceFeatures): Promise<DeviceFeatures> {
    // In its bootloader, a device knows nothing of its wallet.
    if (!features.bootloader_mode) await this.backgroundApi.localDb.updateDevice({ features })
    return features
  }

  /** Asks for the PIN where it is needed. */
  @backgroundMethod()
  async getFeaturesWithUnlock({ connectId }: ById): Promise<DeviceFeatures> {
    const features = await this.getFeaturesWithoutCache({ connectId })
    // A missing unlocked field counts as locked. After unlocking, the features come from the
    // unlock call itself and aren't read a second time.
    return features.unlocked ? features : this.unlockDevice({ connectId })
  }

  /** For a device that is stored. */
  @backgroundMethod()
  async getAboutDeviceFeatures({ connectId }: ById): Promise<DeviceFeatures> {
    // Looked up first, so that an unknown id fails before any device is asked.
    if (!(await this.getDeviceByConnectId({ connectId }))) throw new KelvraLocalError('device not found')
    return this.getFeaturesWithoutCache({ connectId })
  }

  @backgroundMethod()
  unlockDevice({ connectId }: ById): Promise<DeviceFeatures> {
    return this.callDevice({ connectId }, (sdk, id) => sdk.deviceUnlock(id))
  }

  /** It asks for its PIN before it does anything else. */
  @backgroundMethod()
  lockDevice({ connectId }: ById): Promise<{ message?: string }> {
    return this.changeDevice(connectId, (sdk, id) => sdk.deviceLock(id))
  }

  @backgroundMethod()
  getDeviceSupportFeatures(connectId: string): Promise<{
    inputPinOnSoftware: { support: boolean; require?: string }
    modifyHomescreen: { support: boolean; require?: string }
    device: DeviceMessage | null
  }> {
    // Only a read, yet it takes the way of the changes, so that the user gets the same help when
    // the device can't be reached.
    return this.changeDevice(connectId, (sdk, id) => sdk.deviceSupportFeatures(id))
  }

  @backgroundMethod()
  uploadResource(connectId: string, resource: DeviceResource): Promise<{ message?: string }> {
    return this.changeDevice(connectId, (sdk, id) => sdk.deviceUploadResource(id, resource))
  }

  @backgroundMethod()
  changePin(connectId: string, remove = false): Promise<{ message?: string }> {
    return this.changeDevice(connectId, (sdk, id) => sdk.deviceChangePin(id, { remove }))
  }

  /** Those that are given. */
  applySettingsToDevice(
    connectId: string,
    settings: Parameters<HardwareSDK['deviceSettings']>[1],
  ): Promise<{ message?: string }> {
    return this.changeDevice(connectId, (sdk, id) => sdk.deviceSettings(id, settings))
  }

  /**
   * These members are functions from modules of their own, wrapped by the base class so that they
   * can be called on the service like its other methods.
   */
  getDeviceAdvanceSettings = this.forScreens(getDeviceAdvanceSettings)
  getDeviceLabel = this.forScreens(getDeviceLabel)
  setDeviceHomeScreen = this.forScreens(setDeviceHomeScreen)
  setDeviceLabel = this.forScreens(setDeviceLabel)
  setInputPinOnSoftware = this.forScreens(setInputPinOnSoftware)
  setPassphraseEnabled = this.forScreens(setPassphraseEnabled)

  /** Also which build of each firmware a device runs. Older models tell it with all else. */
  @backgroundMethod()
  getKelvraFeatures({
    connectId,
    deviceType,
  }: ById & { deviceType: string }): Promise<MessageOf<'KelvraFeatures'>> {
    // For these two models the full features stand in for the separate message, so callers get
    // more fields than the type promises.
    const tellsAll = deviceType === EDeviceType.Tarnel1s || deviceType === EDeviceType.TarnelAumer
    return this.callDevice({ connectId }, (sdk, id) =>
      tellsAll ? sdk.getFeatures(id) : sdk.getKelvraFeatures(id),
    )
  }

  /** What the device signs with its certificate. It asks its owner. */
  getDeviceCertWithSig({
    connectId,
    dataHex,
  }: ById & { dataHex: string }): Promise<{ cert: string; signature: string }> {
    return this.callDevice({ connectId }, (sdk, id) => sdk.deviceVerify(id, { dataHex }))
  }

  /**
   * Keeps answers for up to two minutes, so that repeated checks of the same query needn't go to
   * the server. It is a field, created once with the service; a memoized function made inside a
   * method would start out empty on each call.
   */
  readonly fetchFirmwareVerifyHashWithCache = memoize(
    async (query: PublishedBuildsQuery): Promise<PublishedBuild[]> =>
      (await this.backgroundApi.callServer('fetchFirmwareDetail', query)).firmwares,
    { maxAge: getTimeDurationMs({ minute: 2 }) },
  )

  firmwareAuthenticate = this.forScreens(firmwareAuthenticate)
  shouldAuthenticateFirmware = this.forScreens(shouldAuthenticateFirmware)
  shouldAuthenticateFirmwareByHash = this.forScreens(shouldAuthenticateFirmwareByHash)

  /** Names the hidden wallet that is open; nothing for the standard one. */
  @backgroundMethod()
  getPassphraseState({
    connectId,
    forceInputPassphrase,
  }: ById & {
    /** Also when a hidden wallet is open. */
    forceInputPassphrase: boolean
  }): Promise<string | undefined> {
    return this.callDevice({ connectId }, (sdk, id) =>
      sdk.getPassphraseState(id, { initSession: forceInputPassphrase }),
    )
  }

  @backgroundMethod()
  getDeviceByConnectId({ connectId }: ById): Promise<RefilledDevice | undefined> {
    // Looks into the local database only. The device isn't asked, and one that was never stored
    // gives undefined.
    return this.backgroundApi.localDb.getDeviceByQuery({ connectId })
  }

  /** What a device tells of itself, as screens show it. */
  @backgroundMethod()
  getDeviceFacts({ features }: { features: DeviceFeatures }): Promise<DeviceFacts> {
    // Works from the features handed in, so no device has to be near.
    return deviceHelpers.getDeviceFacts({ features })
  }

  @backgroundMethod()
  async isBtcOnlyWallet({ walletId }: OfWallet): Promise<boolean> {
    // A lookup that fails counts as no. Callers can't tell that from a wallet whose firmware isn't
    // Bitcoin-only.
    return this.backgroundApi.serviceAccount.isBtcOnlyFirmwareByWalletId({ walletId }).catch(() => false)
  }

  /** Firmware goes to devices over Bluetooth here, so that nobody is sent to look for a cable. */
  @backgroundMethod()
  async detectUSBDeviceAvailability(): Promise<boolean> {
    return true
  }

  @backgroundMethod()
  getCurrentTransportType(): Promise<EHardwareTransportType> {
    // Comes from the settings, not from a connection that is open at the moment.
    return this.backgroundApi.serviceSetting.getHardwareTransportType()
  }

  /** Of the device's standard wallet. Nothing where the device doesn't tell it. */
  async getEvmAddressByStandardWallet({
    connectId: givenId,
    deviceId,
    path,
  }: ById & { deviceId: string; path: string }): Promise<string | null> {
    try {
      // The empty passphrase selects the standard wallet even if a hidden one is open, and the
      // address isn't shown on the device.
      const { address } = await this.readSilently({ connectId: givenId, deviceId }, (sdk, connectId) =>
        sdk.evmGetAddress(connectId, deviceId, {
          path,
          showOnKelvra: false,
          useEmptyPassphrase: true,
          isSilent: true,
        }),
      )
      return address || null
    } catch {
      // A device that is away, one that is locked and one that refuses all look alike to the
      // caller: null, as for an empty address.
      return null
    }
  }

  /** By which the same wallet is known again on other devices. */
  async buildHwWalletXfp({
    connectId: givenId,
    deviceId,
    passphraseState,
    throwError = false,
    withUserInteraction = false,
  }: Partial<ById> & {
    deviceId: string
    passphraseState?: string
    throwError?: boolean
    withUserInteraction?: boolean
  }): Promise<string | undefined> {
    // Without an id there is nothing to ask. This gives undefined even when throwError is set.
    if (!givenId) return undefined
    try {
      // Without a passphraseState the standard wallet is read, with one the hidden wallet it
      // names. The option withUserInteraction only lifts the silence in the SDK call; errors are
      // still converted silently, as in all of readSilently.
      const { root_fingerprint, xpub } = await this.readSilently(
        { connectId: givenId, deviceId },
        (sdk, connectId) =>
          sdk.btcGetPublicKey(connectId, deviceId, {
            path: FIRST_BTC_TAPROOT_ADDRESS_PATH,
            showOnKelvra: false,
            useEmptyPassphrase: !passphraseState,
            passphraseState,
            isSilent: !withUserInteraction,
          }),
      )
      // Both parts are needed for the result. An answer that lacks one isn't an error, so
      // throwError doesn't apply here either.
      if (!root_fingerprint || !xpub) return undefined
      // Padding keeps the fingerprint at eight hex digits. For example, 48879 is beef in hex and
      // becomes 0000beef; without the padding, the length would vary with leading zeros.
      const xfp = root_fingerprint.toString(16).padStart(8, '0')
      return accountHelpers.buildFullXfp({ xfp, firstTaprootXpub: xpub })
    } catch (error) {
      // Covers a failed lookup, a failed read and a failed build of the result. Unless the caller
      // asks for the error, each of them ends as undefined.
      if (throwError) throw error
      return undefined
    }
  }

  /**
   * For reads the user didn't ask for. It skips withHardwareProcessing, so no abort signal reaches
   * the call.
   */
  private async readSilently<Payload>(
    { connectId, deviceId }: ById & { deviceId: string },
    call: (sdk: HardwareSDK, connectId: string) => Promise<SdkResponse<Payload>>,
  ): Promise<Payload> {
    // The device id goes into the lookup as well, which lets the stored device be found by more
    // than the connect id.
    const id = await this.getCompatibleConnectId({ connectId, featuresDeviceId: deviceId })
    const sdk = await this.getSDKInstance()
    // Comes after the SDK is ready, so that the pause lies directly before the read and isn't used
    // up by loading.
    await wait(devicePauses.aroundSilentRead)
    try {
      return await convertDeviceResponse(() => call(sdk, id), { silentMode: true })
    } finally {
      // In finally, so that it follows a failed read too. The caller gets its result or error only
      // after this pause, which keeps its next call from coming right behind; one read therefore
      // takes at least two pauses.
      await wait(devicePauses.aroundSilentRead)
    }
  }

  updateHwWalletsDeprecatedStatus = this.forScreens(updateHwWalletsDeprecatedStatus)
  /**
   * The update workflow calls this after the install, once the stored update info is deleted and
   * before the once-only flags are cleared. If it rejects, those flags stay set.
   */
  updateDeviceVersionAfterFirmwareUpdate = this.forServices(updateDeviceVersionAfterFirmwareUpdate)
  fetchHardwareHomeScreen = this.forScreens(fetchHardwareHomeScreen)
  getDeviceHomeScreenConfig = this.forScreens(getDeviceHomeScreenConfig)
}
