/*
 * Makes the one overlay stack that its importers share, on the platform's back key.
 */
import { platform } from '@platform/index'
import { createOverlayStack } from './createOverlayStack'

export const overlayStack = createOverlayStack({ backKey: platform.backKey })
