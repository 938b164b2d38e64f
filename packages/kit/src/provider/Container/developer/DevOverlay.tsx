import { WindowLayer, XStack } from '@components/index'
import { DevOverlayWindow } from './DevOverlayWindow'
import { PerformanceMonitor } from './PerformanceMonitor'

/** Over everything but the lock page. What lies beneath can be pressed as if it weren't there. */
export default function DevOverlay({ hasWindow, hasMonitor }: { hasWindow: boolean; hasMonitor: boolean }) {
  return (
    <WindowLayer name="toasts" pointerEvents="none" aria-hidden>
      <XStack
        position="absolute"
        top={0}
        right={0}
        maxWidth="100%"
        flexWrap="wrap"
        columnGap="$2"
        px="$2"
        borderBottomLeftRadius="$2"
        bg="$bgInverse"
        opacity={0.8}
      >
        {hasWindow && <DevOverlayWindow />}
        {hasMonitor && <PerformanceMonitor />}
      </XStack>
    </WindowLayer>
  )
}
