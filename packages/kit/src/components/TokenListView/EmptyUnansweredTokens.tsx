import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { EmptyLoadFailure } from '../Empty'

/** For a page over the home page, which is the one to load the tokens again. */
export const EmptyUnansweredTokens = () => (
  <EmptyLoadFailure onRetry={() => appEventBus.emit(EAppEventBusNames.AccountDataUpdate)} />
)
