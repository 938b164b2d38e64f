import type { BackgroundApi } from '@background/api/BackgroundApi'
import { airGapUrUtils } from '@background/air-gap/airGapUrUtils'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { Ur, urToJson } from '@shared/ur/Ur'

/** Has the screens show a message to an air-gap device and scan its answer. Fails when the user doesn't want to. */
export async function exchangeAirGapUR({
  backgroundApi: { servicePromise },
  ur,
}: {
  backgroundApi: BackgroundApi
  ur: Ur
}): Promise<Ur> {
  const answer = await new Promise<ReturnType<typeof urToJson>>((resolve, reject) => {
    const promiseId = servicePromise.createCallback({ resolve, reject })
    appEventBus.emit(EAppEventBusNames.ExchangeAirGapUR, { promiseId, ur })
  })
  return airGapUrUtils.jsonToUr(answer)
}
