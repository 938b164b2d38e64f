import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DeviceFacts } from '@shared/types/deviceFacts'
import type { RefilledDevice, RefilledWallet } from '@shared/types/refilledRecords'

export type DeviceDetails = {
  wallet: RefilledWallet
  /** Missing for a wallet that only knows codes. */
  device?: RefilledDevice
  facts?: DeviceFacts
}

/** As it is stored: the device itself isn't asked. Null where the wallet is gone. */
async function loadDeviceDetails(walletId: string): Promise<DeviceDetails | null> {
  const { serviceAccount, serviceHardware } = backgroundApiProxy
  const wallet = await serviceAccount.getWalletSafe({ walletId })
  if (!wallet) return null
  const device = await serviceAccount.getWalletDeviceSafe({ walletId })
  const features = device?.featuresInfo
  return { wallet, device, facts: features && (await serviceHardware.getDeviceFacts({ features })) }
}

export function useDeviceDetails(walletId: string) {
  const { result: details, run } = usePromiseResult(() => loadDeviceDetails(walletId), [walletId], {
    revalidateOnFocus: true,
  })
  const reload = () => run({ alwaysSetState: true })
  useAppEvent(EAppEventBusNames.WalletUpdate, reload)
  return { details, reload }
}
