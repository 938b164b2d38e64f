import { useEffect, useRef, type ReactNode, type Ref } from 'react'
import type { View } from 'react-native'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import type { BoxSettings } from '../style/settings'
import { mergeRefs } from '../utils/mergeRefs'
import { WarningsProvider } from '../warnings/WarningsProvider'
import { useKeepFieldInSight } from './useKeepFieldInSight'
import { useOverlay, type OverlayState } from './useOverlay'

export type PanelLook = {
  /** Where the panel stands in the window. */
  placement?: BoxSettings
  /** Where the panel comes from, and goes to. */
  away: { opacity?: number; transform?: string }
  /** False for panels that belong to something in the page, which stays as bright as it was. */
  dims?: boolean
  panel: Omit<StackProps, 'ref' | 'children'>
}

type OverlayFrameProps = OverlayState & {
  look: PanelLook
  onPressOutside?: () => void
  panelRef: Ref<View>
  children: ReactNode
}

const doublePressMs = 250

/** What all overlays share: the dimmed window, the way in and out, the focus and the back key. */
export function OverlayFrame({
  look,
  onPressOutside,
  panelRef: outerRef,
  children,
  ...state
}: OverlayFrameProps) {
  const { isOpen, isModal = true } = state
  const { placement, away, dims = true, panel } = look
  const { rootRef, panelRef } = useOverlay(state)
  useKeepFieldInSight(panelRef, isOpen)
  const openedAt = useRef(0)
  useEffect(() => {
    if (isOpen) openedAt.current = performance.now()
  }, [isOpen])
  const pressOutside = () => {
    // The second of two quick presses was meant for what has opened the overlay.
    if (performance.now() - openedAt.current > doublePressMs) onPressOutside?.()
  }

  return (
    <Stack
      ref={rootRef}
      position="absolute"
      inset={0}
      // The browser scrolls the window to a field that takes the focus below it, and back when the sheet has come:
      // a press just then would miss its button.
      overflow="clip"
      animation="medium"
      visibility={isOpen ? 'visible' : 'hidden'}
      {...placement}
    >
      <Stack
        aria-hidden
        tabIndex={-1}
        position="absolute"
        inset={0}
        cursor="default"
        outlineStyle="none"
        bg={dims ? '$overlay' : undefined}
        opacity={isOpen ? 1 : 0}
        animation="medium"
        enterStyle={{ opacity: 0 }}
        testID="overlay-backdrop"
        onPress={pressOutside}
      />
      <Stack
        ref={mergeRefs(panelRef, outerRef)}
        role="dialog"
        aria-modal={isModal}
        tabIndex={-1}
        outlineStyle="none"
        bg="$bg"
        animation="medium"
        enterStyle={away}
        {...panel}
        {...(isOpen ? undefined : away)}
      >
        <WarningsProvider>{children}</WarningsProvider>
      </Stack>
    </Stack>
  )
}
