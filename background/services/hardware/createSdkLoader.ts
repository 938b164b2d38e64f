import type { HardwareSDK } from '@hardware-sdk/core/HardwareSDK'
import { platform } from '@platform/index'
import { defaultLogger } from '@shared/logger/defaultLogger'

type SdkSettings = {
  /** Also offers firmware that isn't out yet. */
  isPreRelease: boolean
  /** Writes into the app's log what the SDK does. */
  debugMode: boolean
}

async function createPhoneSdk({ isPreRelease, debugMode }: SdkSettings): Promise<HardwareSDK> {
  const [{ initCore }, { PhoneBleTransport }] = await Promise.all([
    import('@hardware-sdk/core/initCore'),
    import('@hardware-sdk/transport-ble/PhoneBleTransport'),
  ])
  const transport = new PhoneBleTransport({ bluetooth: platform.bluetooth })
  const onLog = (prefix: string, text: string) => defaultLogger.hardware.sdkLog.log(prefix, text)
  return initCore({ fetchConfig: true, preRelease: isPreRelease }, transport, debugMode ? onLog : undefined)
}

/** Holds the one SDK that there is at a time, and makes it when it is first needed. */
export function createSdkLoader(createSdk: (settings: SdkSettings) => Promise<HardwareSDK> = createPhoneSdk) {
  let held: { key: string; sdk: Promise<HardwareSDK> } | undefined

  const resetHardwareSDKInstance = async () => {
    const old = held
    held = undefined
    const sdk = await old?.sdk.catch(() => undefined)
    sdk?.removeAllListeners()
    sdk?.dispose()
  }

  const getHardwareSDKInstance = (settings: SdkSettings): Promise<HardwareSDK> => {
    const key = JSON.stringify(settings)
    if (held?.key === key) return held.sdk
    const made = { key, sdk: resetHardwareSDKInstance().then(() => createSdk(settings)) }
    held = made
    // The next call tries again.
    made.sdk.catch(() => {
      if (held === made) held = undefined
    })
    return made.sdk
  }

  return {
    getHardwareSDKInstance,
    resetHardwareSDKInstance,
    /** Nothing as long as nobody has needed it. */
    getCurrentInstance: () => held?.sdk,
  }
}
