import { createContext, use, useLayoutEffect, useRef } from 'react'
import type { View } from 'react-native'
import type { EPortalContainerConstantName } from '../portal/EPortalContainerConstantName'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import { hostElementOf } from './hostElementOf'
import { overlayStack } from './overlayStack'
import { windowLayers, type WindowLayerName } from './windowLayers'

const WindowLayerContext = createContext<WindowLayerName>('pages')

export const useWindowLevel = (): number => windowLayers[use(WindowLayerContext)].level

/** Where an overlay belongs that is opened from here: above its opener, also on the lock screen. */
export const useOverlayPortal = (): EPortalContainerConstantName =>
  windowLayers[use(WindowLayerContext)].portal

type WindowLayerProps = Omit<StackProps, 'ref'> & { name: WindowLayerName }

/**
 * One of the layers that fill the window. Mount them side by side: their order doesn't depend on it. A layer can't be
 * reached while something modal is open above it.
 */
export function WindowLayer({ name, children, ...props }: WindowLayerProps) {
  const box = useRef<View>(null)
  const { level } = windowLayers[name]
  useLayoutEffect(() => {
    const element = hostElementOf(box)
    return element && overlayStack.addLayer({ element, level })
  }, [level])

  return (
    <WindowLayerContext value={name}>
      <Stack
        ref={box}
        position="absolute"
        inset={0}
        zIndex={level}
        pointerEvents={level > 0 ? 'box-none' : 'auto'}
        {...props}
      >
        {children}
      </Stack>
    </WindowLayerContext>
  )
}

/** Holds the portals over the pages. */
export const OverlayContainer = (props: Omit<WindowLayerProps, 'name'>) => (
  <WindowLayer name="overlays" {...props} />
)
