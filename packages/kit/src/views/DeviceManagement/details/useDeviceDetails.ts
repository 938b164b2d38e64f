/*
 * Loads a wallet with its device and facts for the details page and loads them again on focus and
 * on two app events. Apart from that, the device itself is asked for its features once its
 * `connectId` is known.
 */
import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { describeDevice, type DeviceDetails } from './describeDevice'

/** Null where the wallet is gone. */
async function loadDeviceDetails(walletId: string): Promise<DeviceDetails | null> {
  const { serviceAccount } = backgroundApiProxy
  const wallet = await serviceAccount.getWalletSafe({ walletId })
  if (!wallet) return null
  return describeDevice({ wallet, device: await serviceAccount.getWalletDeviceSafe({ walletId }) })
}

export function useDeviceDetails(walletId: string) {
  const { result: details, run } = usePromiseResult(() => loadDeviceDetails(walletId), [walletId], {
    revalidateOnFocus: true,
  })
  const reload = () => run({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.WalletUpdate, reload)
  useAppEvent(EAppEventBusNames.HardwareFeaturesUpdate, reload)
  // The effect depends on this id and not on `details`: a reload brings a new object, but the same
  // id doesn't make the device be asked again. Without a device there is no id, and nothing is
  // asked.
  const connectId = details?.device?.connectId
  useEffect(() => {
    if (!connectId) return
    // Its settings may have been changed at the device. One that is away stays as it was last heard of.
    void backgroundApiProxy.serviceHardware
      .getFeaturesWithoutCache({ connectId, silentMode: true })
      .catch(() => undefined)
  }, [connectId])
  return { details, reload }
}
