import type { BackgroundApi } from '@background/api/BackgroundApi'
import { refuseIfLeft } from '@shared/errors/refuseIfLeft'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Asks the user about a recipient that is a contract or known for scams. Throws when the user then cancels. */
export async function checkAddressBeforeSending({
  backgroundApi: { serviceAccountProfile, servicePromise },
  isWanted = () => true,
  ...addresses
}: {
  backgroundApi: BackgroundApi
  networkId: string
  fromAddress: string
  toAddress: string
  /** Whether whoever confirmed the payment still has it before them. */
  isWanted?: () => boolean
}): Promise<void> {
  const { isContract, isScam } = await serviceAccountProfile.getAddressAccountBadge(addresses)
  if (!isContract && !isScam) return
  refuseIfLeft(isWanted)
  await new Promise<unknown>((resolve, reject) => {
    const promiseId = servicePromise.createCallback({ resolve, reject })
    const type = isScam ? 'scam' : 'contract'
    appEventBus.emit(EAppEventBusNames.CheckAddressBeforeSending, { promiseId, type })
  })
}
