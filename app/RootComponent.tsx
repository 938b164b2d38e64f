import './start/startBackground'
import { FirstScreen } from './FirstScreen'
import { SentryErrorBoundaryFallback } from './SentryErrorBoundaryFallback'
import { withSentryHOC } from './start/withSentryHOC'

export const RootComponent = withSentryHOC(FirstScreen, SentryErrorBoundaryFallback)
