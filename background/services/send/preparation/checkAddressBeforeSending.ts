import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Asks the user about a recipient that is a contract or known for scams. Throws when the user then cancels. */
export async function checkAddressBeforeSending({
  backgroundApi: { serviceAccountProfile, servicePromise },
  ...addresses
}: {
  backgroundApi: BackgroundApi
  networkId: string
  fromAddress: string
  toAddress: string
}): Promise<void> {
  const { isContract, isScam } = await serviceAccountProfile.getAddressAccountBadge(addresses)
  if (!isContract && !isScam) return
  await new Promise<unknown>((resolve, reject) => {
    const promiseId = servicePromise.createCallback({ resolve, reject })
    const type = isScam ? 'scam' : 'contract'
    appEventBus.emit(EAppEventBusNames.CheckAddressBeforeSending, { promiseId, type })
  })
}
