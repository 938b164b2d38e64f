/*
 * Imports the background first, so it is built before the guarded provider tree is loaded.
 */
import './start/startBackground'
import { KitProvider } from '@kit/provider/KitProvider'
import { SentryErrorBoundaryFallback } from './SentryErrorBoundaryFallback'
import { withSentryHOC } from './start/withSentryHOC'

export const RootComponent = withSentryHOC(KitProvider, SentryErrorBoundaryFallback)
