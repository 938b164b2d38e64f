import './filterReactWebElementNonStandardProps'
// Its checks reach only the clients that are created after it has loaded.
import '@shared/request/httpClient'
import { interceptTimerWithDisable } from '@shared/helpers/timingHelpers'
import '@shared/singletons/analytics'

interceptTimerWithDisable()
