/*
 * Gathers what hardware wallets report: SDK messages, UI events, home screen images, failed
 * verification and card messages. Payloads of UI events and UI state pass through devOnlyData
 * before they are returned. SDK UI events go to the console and everything else to the local log.
 */
import { BaseScene, BaseScope, devOnlyData, EScopeName, LogToConsole, LogToLocal } from '../base'

class HardwareSDKScene extends BaseScene {
  @LogToLocal() log(message: string, detail = '') {
    // Without a detail the text still ends in the joining space, as in "connected ".
    return `${message} ${detail}`
  }

  @LogToConsole() uiEvent(event: unknown, payload: unknown) {
    return [event, devOnlyData(payload)]
  }

  @LogToLocal() updateHardwareUiStateAtom({
    action,
    connectId,
    payload,
  }: {
    action?: string
    connectId?: string
    payload?: { rawPayload?: unknown }
  }) {
    // Takes rawPayload out and keeps the rest in known, so the raw part is absent even where
    // devOnlyData lets its argument through. A missing payload becomes an empty object, since
    // undefined cannot be destructured.
    const { rawPayload: _, ...known } = payload ?? {}
    return [action, connectId, devOnlyData(known)]
  }
}

class HardwareHomeScreenScene extends BaseScene {
  /** Sizes are texts as in "128x64". */
  @LogToLocal() recordImageCompression(image: {
    target: string
    origin: string
    scale: string
    actual: string
  }) {
    return image
  }
}

type RawVersion = { raw: unknown }
type DeviceVersions = { firmware?: RawVersion; bluetooth?: RawVersion; bootloader?: RawVersion }

class HardwareVerifyScene extends BaseScene {
  /**
   * Lays local and server versions out flat under names that match, so a mismatch is seen by
   * comparing localFirmware with serverFirmware and so on. A part missing on either side gives
   * undefined instead of throwing, which matters in a log of failures.
   */
  @LogToLocal() verifyFailed({ local, server }: { local: DeviceVersions; server: DeviceVersions }) {
    return {
      localFirmware: local.firmware?.raw,
      localBluetooth: local.bluetooth?.raw,
      localBootloader: local.bootloader?.raw,
      serverFirmware: server.firmware?.raw,
      serverBluetooth: server.bluetooth?.raw,
      serverBootloader: server.bootloader?.raw,
    }
  }
}

class HardwareLyskaCardScene extends BaseScene {
  /**
   * The default of an empty object lets a caller pass the message alone.
   */
  @LogToLocal() log(message: string, { cardInfo, error }: { cardInfo?: unknown; error?: unknown } = {}) {
    return { message, cardInfo, error }
  }
}

export class HardwareScope extends BaseScope {
  readonly scopeName = EScopeName.hardware
  readonly sdkLog = this.createScene('sdkLog', HardwareSDKScene)
  readonly homescreen = this.createScene('homescreen', HardwareHomeScreenScene)
  readonly verify = this.createScene('verify', HardwareVerifyScene)
  readonly lyskaCard = this.createScene('lyskaCard', HardwareLyskaCardScene)
}
