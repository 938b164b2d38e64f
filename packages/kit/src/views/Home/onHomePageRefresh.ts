import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

/** Everything that shows data of the account loads it again. */
export const onHomePageRefresh = (): void => {
  appEventBus.emit(EAppEventBusNames.AccountDataUpdate)
}
