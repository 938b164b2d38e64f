import { isHardwareError } from '@chains/base/hardware/isHardwareError'
import type { UiResponse } from '@hardware-sdk/core/definitions/events'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EKelvraDeviceMode } from '@shared/enums/deviceMode'
import { EDeviceType } from '@shared/enums/deviceType'
import { EHardwareUiStateAction as Action } from '@shared/enums/hardwareUiStateAction'
import { defaultLogger } from '@shared/logger/defaultLogger'
import type { HardwareUiState } from '@shared/types/hardwareUiState'
import { backgroundMethod } from '../../api/backgroundMethod'
import { runAndLogFailure } from '../../api/runAndLogFailure'
import { ServiceBase } from '../../api/ServiceBase'
import { hardwareUiStateAtom } from '../../states/atoms'
import { HardwareProcessingManager } from './HardwareProcessingManager'
import { offerPassphrases } from './offerPassphrases'
import { requestBluetooth } from './requestBluetooth'

type HardwareProcessingOptions = {
  /** Missing for wallets without a device: then there is only the work. */
  deviceParams: { dbDevice: { connectId?: string } } | undefined
  debugMethodName?: string
  /** The caller closes the dialog. */
  skipCloseHardwareUiStateDialog?: boolean
  /** What fails leaves the device as it is. */
  skipDeviceCancel?: boolean
  /** The caller shows by itself that something goes on. */
  hideCheckingDeviceLoading?: boolean
  /** A device out of reach opens the dialog that helps to find it, also where nothing shows that something goes on. */
  helpsToReach?: boolean
  /** The same until the user has answered something. */
  skipWaitingAnimationAtFirst?: boolean
}

type DeviceWork = {
  /** With those within it. */
  count: number
  showsLoading: boolean
  /** Tells that the user doesn't want it any more. */
  signal?: AbortSignal
}

/** Of which device; empty as long as none is known. */
type OfDevice = { connectId: string }

const createState = (action: Action, { connectId }: OfDevice): HardwareUiState => ({
  action,
  connectId,
  payload: {
    uiRequestType: action,
    eventType: '',
    deviceType: EDeviceType.Unknown,
    deviceId: '',
    connectId,
    deviceMode: EKelvraDeviceMode.normal,
    rawPayload: {},
  },
})

const isOfOther = (state: HardwareUiState, connectId: string | undefined): boolean =>
  Boolean(connectId && state.connectId && state.connectId !== connectId)

/** The dialogs in which hardware devices ask, and the work around which they open and close. */
export class ServiceHardwareUI extends ServiceBase {
  readonly hardwareProcessingManager = new HardwareProcessingManager()
  private readonly works = new Map<string, DeviceWork>()
  private lastChange: Promise<void> = Promise.resolve()

  /**
   * Changes what the dialogs show, in the order in which it was asked for: a request that needs a look-up first would
   * else come after the end of its own call, and stay, or a close would take the next request away.
   */
  changeState(
    change: (
      state: HardwareUiState | undefined,
    ) => Promise<HardwareUiState | undefined> | HardwareUiState | undefined,
  ): Promise<void> {
    this.lastChange = this.lastChange.then(() =>
      runAndLogFailure('A hardware dialog could not be changed', async () => {
        const state = await hardwareUiStateAtom.get()
        const changed = await change(state)
        if (changed === state) return
        defaultLogger.hardware.sdkLog.updateHardwareUiStateAtom(changed ?? {})
        await hardwareUiStateAtom.set(changed)
      }),
    )
    return this.lastChange
  }

  /**
   * Runs work on a device. What runs within other work on the same device is part of that: only the last to end closes
   * the dialog. What takes several steps looks at the signal before it stores anything: a cancel between two of them
   * finds no call that it could end.
   */
  async withHardwareProcessing<Result>(
    run: (signal?: AbortSignal) => Promise<Result>,
    {
      deviceParams,
      skipCloseHardwareUiStateDialog = false,
      skipDeviceCancel = false,
      hideCheckingDeviceLoading = false,
      helpsToReach = !hideCheckingDeviceLoading,
      skipWaitingAnimationAtFirst = false,
    }: HardwareProcessingOptions,
  ): Promise<Result> {
    const connectId = deviceParams?.dbDevice.connectId
    if (!connectId) return run()
    const open = this.works.get(connectId)
    const around = open?.signal?.aborted ? undefined : open
    const work: DeviceWork = around ?? { count: 0, showsLoading: !hideCheckingDeviceLoading }
    this.works.set(connectId, work)
    work.count += 1
    let mustCancel = false
    try {
      const begin = async (signal: AbortSignal) => {
        work.signal = signal
        await this.backgroundApi.serviceHardware.waitForCancel()
        signal.throwIfAborted()
        if (work.showsLoading && !skipWaitingAnimationAtFirst)
          void this.showCheckingDeviceDialog({ connectId })
        return run(signal)
      }
      return await (around ? run(work.signal) : this.hardwareProcessingManager.cancelableFn(connectId, begin))
    } catch (error) {
      // A call that the device failed is over. Any other may still run there.
      mustCancel = !skipDeviceCancel && !isHardwareError({ error })
      if (!around) {
        if (helpsToReach) requestBluetooth({ error })
        offerPassphrases({ error, connectId })
      }
      throw error
    } finally {
      work.count -= 1
      // After a cancel, the next work may have begun before this one has ended.
      if (work.count === 0 && this.works.get(connectId) === work) {
        this.works.delete(connectId)
        if (!skipCloseHardwareUiStateDialog) await this.closeHardwareUiStateDialog({ connectId })
        // It would end other devices' work, too.
        if (mustCancel && this.works.size === 0) {
          void this.backgroundApi.serviceHardware.cancel({ connectId })
        }
      }
    }
  }

  /** Closes what is open now, unless another device asks there. Never fails. */
  @backgroundMethod()
  async closeHardwareUiStateDialog({
    connectId,
    walletId,
    skipDeviceCancel = true,
  }: {
    connectId?: string
    walletId?: string
    /** False: the user doesn't want it any more. */
    skipDeviceCancel?: boolean
  } = {}): Promise<void> {
    await runAndLogFailure('A hardware dialog could not be closed', async () => {
      if (!connectId && walletId && !accountHelpers.isHwWallet({ walletId })) return
      const { localDb, serviceHardware } = this.backgroundApi
      let ofDevice = connectId
      await this.changeState(async (state) => {
        if (!ofDevice && walletId) ofDevice = (await localDb.getWalletDeviceSafe({ walletId }))?.connectId
        return state && isOfOther(state, ofDevice) ? state : undefined
      })
      if (skipDeviceCancel) return
      void serviceHardware.cancel({ connectId: ofDevice })
      if (ofDevice) this.hardwareProcessingManager.cancelOperation(ofDevice)
    })
  }

  /** Something goes on with the device. It doesn't cover what another device asks. */
  @backgroundMethod()
  async showCheckingDeviceDialog({ connectId }: OfDevice): Promise<void> {
    await this.changeState((state) =>
      state && state.action !== Action.DeviceChecking && isOfOther(state, connectId)
        ? state
        : createState(Action.DeviceChecking, { connectId }),
    )
  }

  /** Answers the PIN that a device asks for, as places on its keypad. */
  @backgroundMethod()
  async sendPinToDevice({ connectId, pin }: OfDevice & { pin: string }): Promise<void> {
    await this.answer({
      connectId,
      action: Action.REQUEST_PIN,
      response: { type: 'RECEIVE_PIN', payload: pin },
    })
  }

  @backgroundMethod()
  async sendPassphraseToDevice({
    connectId,
    ...payload
  }: OfDevice & Extract<UiResponse, { type: 'RECEIVE_PASSPHRASE' }>['payload']): Promise<void> {
    await this.answer({
      connectId,
      action: Action.REQUEST_PASSPHRASE,
      response: { type: 'RECEIVE_PASSPHRASE', payload },
    })
  }

  /** The PIN that is asked for will be typed on the device. */
  @backgroundMethod()
  async showEnterPinOnDevice(): Promise<void> {
    const action = Action.EnterPinOnDevice
    await hardwareUiStateAtom.set((state) =>
      state?.action === Action.REQUEST_PIN
        ? { ...state, action, payload: { ...state.payload, uiRequestType: action } }
        : state,
    )
    await this.respond({ type: 'RECEIVE_PIN', payload: '' })
  }

  /** By its serial number; empty when the user chose none. */
  @backgroundMethod()
  async sendRequestDeviceInBootloaderForWebDevice({ deviceId }: { deviceId: string }): Promise<void> {
    await this.respond({ type: 'SELECT_DEVICE_IN_BOOTLOADER_FOR_WEB_DEVICE', payload: { deviceId } })
  }

  /** For developers. */
  @backgroundMethod()
  async showConfirmOnDeviceToastDemo({ connectId }: OfDevice): Promise<void> {
    const { payload, ...state } = createState(Action.REQUEST_BUTTON, { connectId })
    await this.changeState(() => ({ ...state, payload: { ...payload, deviceType: EDeviceType.Tarnel } }))
  }

  /** An answer to a question that isn't on the screen any more could reach another device. */
  private async answer({
    connectId,
    action,
    response,
  }: OfDevice & { action: Action; response: UiResponse }): Promise<void> {
    await this.changeState(async (state) => {
      if (state?.action !== action || state.connectId !== connectId) return state
      // What the device asks next comes after this change.
      await this.respond(response)
      const showsLoading = this.works.get(connectId)?.showsLoading
      return showsLoading ? createState(Action.DeviceChecking, { connectId }) : undefined
    })
  }

  private async respond(response: UiResponse): Promise<void> {
    const sdk = await this.backgroundApi.serviceHardware.sdkLoader.getCurrentInstance()
    sdk?.uiResponse(response)
  }
}
