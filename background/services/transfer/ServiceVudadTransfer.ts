/*
 * Gives the screens their methods for moving wallets between devices and for importing what
 * arrives. The channel does the work of rooms, pairing and sending; this class connects it to the
 * app, with its state going into vudadTransferAtom and its alerts becoming toasts or events.
 * Received data passes through the handover, which waits until a page calls confirmReceivedData.
 * The import functions are bound here too, next to the fields that tell which import is current
 * and how many were given up.
 */
import { vudadTransferAtom } from '@background/states/atoms'
import { EServiceEndpointEnum } from '@shared/endpoints/EServiceEndpointEnum'
import { getEndpointInfo } from '@shared/endpoints/endpoints'
import { EVudadTransferServerType } from '@shared/enums/vudadTransferServerType'
import { VudadTransferImportCancelledError } from '@shared/errors'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { debounce } from '@shared/helpers/debounce'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { backgroundMethod, markBackgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { createDataHandover } from './channel/createDataHandover'
import { createTransferChannel } from './channel/createTransferChannel'
import { describeTransferDevice } from './channel/describeTransferDevice'
import { openTransferSocket } from './channel/openTransferSocket'
import { sendTransferData } from './channel/sendTransferData'
import { verifyWebSocketEndpoint } from './channel/verifyWebSocketEndpoint'
import { buildTransferData } from './export/buildTransferData'
import { decryptTransferDataCredentials } from './export/decryptTransferDataCredentials'
import { getSelectedTransferData } from './export/getSelectedTransferData'
import { verifyCredentialCanBeDecrypted } from './export/verifyCredentialCanBeDecrypted'
import { announceImport } from './import/announceImport'
import { buildHdWalletAccountsCreateParams } from './import/buildHdWalletAccountsCreateParams'
import { completeImportProgress, initImportProgress, resetImportProgress } from './import/importProgress'
import { startImport } from './import/startImport'

/** Until the last of several imports is over. */
const ANNOUNCEMENT_DELAY_MS = 1500

/** Wallets on their way to another phone of the user, or back from a backup. */
export class ServiceVudadTransfer extends ServiceBase {
  // The way to the other phone.

  private readonly handover = createDataHandover()
  /**
   * Fields are set in the order they are written: the handover must exist before this one, and
   * this one before the methods below that are taken from it.
   */
  readonly channel = createTransferChannel({
    openSocket: openTransferSocket,
    describeDevice: describeTransferDevice,
    // buildTransferData is a field that is set further down, so it may only be read when this is
    // called. The channel asks once the other device has proven the code, to decide who sends at
    // first.
    hasWallets: async () => !(await this.buildTransferData()).isEmptyData,
    // Only the keys in the change are touched. A key that is present with undefined clears its
    // value, which is how the channel forgets a room.
    update: (change) => void vudadTransferAtom.set((current) => ({ ...current, ...change })),
    takeData: this.handover.offer,
    onInterrupted: () => {
      const title = appLocale.intl.formatMessage({ id: ETranslations.vudad_transfer_interrupted })
      void this.backgroundApi.serviceApp.showToast({ method: 'error', title })
    },
    // The channel calls this only while two devices are paired, and leaves the room right
    // afterwards.
    onRoomFull: () => {
      const title = appLocale.intl.formatMessage({
        id: ETranslations.transfer_security_alert_new_device_re_pair,
      })
      appEventBus.emit(EAppEventBusNames.VudadTransferForceExit, { title, description: '' })
    },
  })

  @backgroundMethod()
  async getWebSocketEndpoint(): Promise<string> {
    const { serverType, customServerUrl } = await this.backgroundApi.simpleDb.vudadTransfer.getServerConfig()
    // A custom server without an address falls through to the regular endpoint.
    if (serverType === EVudadTransferServerType.CUSTOM && customServerUrl) return customServerUrl
    return (await getEndpointInfo({ name: EServiceEndpointEnum.Transfer })).endpoint
  }

  verifyWebSocketEndpoint = markBackgroundMethod(verifyWebSocketEndpoint)
  /**
   * The channel's functions are closures that don't use "this", so they can be handed over without
   * binding.
   */
  initWebSocket = markBackgroundMethod(this.channel.initWebSocket)
  disconnectWebSocket = markBackgroundMethod(this.channel.disconnectWebSocket)
  createRoom = markBackgroundMethod(this.channel.createRoom)
  joinRoom = markBackgroundMethod(this.channel.joinRoom)
  getRoomUsers = markBackgroundMethod(this.channel.getRoomUsers)
  verifyPairingCode = markBackgroundMethod(this.channel.verifyPairingCode)
  changeTransferDirection = markBackgroundMethod(this.channel.changeTransferDirection)
  startTransfer = markBackgroundMethod(this.channel.startTransfer)
  sendTransferData = this.forScreens(sendTransferData)
  cancelTransfer = markBackgroundMethod(this.channel.cancelTransfer)
  handleLeaveRoom = markBackgroundMethod(this.channel.handleLeaveRoom)
  /** The transfer page shows another code as soon as the old one's room is gone. */
  refreshQrcodeHook = markBackgroundMethod(this.channel.handleLeaveRoom)
  /**
   * The device stays in its room but loses code and pairing. From then on, starting or sending
   * fails, and the other device can't pair by the old code.
   */
  clearSensitiveData = markBackgroundMethod(this.channel.clearSensitiveData)
  /** The page that shows the received data has it. */
  confirmReceivedData = markBackgroundMethod(this.handover.confirm)

  // What leaves this phone.

  buildTransferData = this.forScreens(buildTransferData)
  decryptTransferDataCredentials = this.forServices(decryptTransferDataCredentials)

  @backgroundMethod()
  async getSelectedTransferData(args: Parameters<typeof getSelectedTransferData>[0]) {
    return getSelectedTransferData(args)
  }

  @backgroundMethod()
  verifyCredentialCanBeDecrypted(args: Parameters<typeof verifyCredentialCanBeDecrypted>[0]) {
    return verifyCredentialCanBeDecrypted(args)
  }

  // What arrives here. An import goes on as long as it is the current one.

  currentImportTaskUUID?: string
  /** How many were given up. */
  givenUpImports = 0

  /** For what has to be read before an import. The check fails once the user has closed its dialog. */
  watchForCancel(): () => void {
    // A count needs no resetting between imports, as a flag would. If 2 were given up when the
    // watch began, the check passes while the count is 2 and throws at 3. So the watch must begin
    // before the reading does, and the check belongs after each wait.
    const { givenUpImports } = this
    return () => {
      if (this.givenUpImports !== givenUpImports) throw new VudadTransferImportCancelledError()
    }
  }

  initImportProgress = this.forScreens(initImportProgress)
  startImport = this.forScreens(startImport)
  completeImportProgress = this.forScreens(completeImportProgress)
  resetImportProgress = this.forScreens(resetImportProgress)
  buildHdWalletAccountsCreateParams = this.forServices(buildHdWalletAccountsCreateParams)

  /**
   * Each call starts the wait again: imports that end at 0 and 1000 ms are announced once, at
   * about 2500 ms.
   */
  finallyImportProgress = debounce(
    () => announceImport({ backgroundApi: this.backgroundApi }),
    ANNOUNCEMENT_DELAY_MS,
  )
}
