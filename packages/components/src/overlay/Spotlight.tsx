/*
 * Dims the window and draws the children in the place of a target, with a message panel beside
 * them. Places follow in a chain: the target's box sets that of the lit box, and the lit box is
 * the anchor of the panel. The caller owns isOpen; the dimmed part, Back and the button all end in
 * onConfirm.
 */
import { useLayoutEffect, useRef, type ReactNode, type RefObject } from 'react'
import { useIntl } from 'react-intl'
import type { View } from 'react-native'
import { ETranslations } from '@shared/locale/ETranslations'
import { Button } from '../button/Button'
import { Portal } from '../portal/Portal'
import { Stack, YStack } from '../primitives/stacks'
import { hostElementOf } from './hostElementOf'
import { useAnchoredPlace } from './useAnchoredPlace'
import { useIsDrawn } from './useIsDrawn'
import { useOverlay } from './useOverlay'

type SpotlightProps = {
  isOpen: boolean
  /** What is explained. */
  target: RefObject<View | null>
  /** Drawn above the dimmed window, in the place of the target. */
  children: ReactNode
  message: ReactNode
  /** Around the children. */
  paddingVertical?: number
  paddingHorizontal?: number
  /** From the children to the message. */
  offset?: number
  /**
   * Has to lead to isOpen becoming false, since nothing here closes the spotlight by itself.
   */
  onConfirm: () => unknown
}

/** Keeps a box where the target is, also while the window changes. */
function useStandOver(
  box: RefObject<View | null>,
  { target, paddingVertical = 4, paddingHorizontal = 8 }: SpotlightProps,
) {
  // A layout effect sets the place before the browser paints, so the box isn't first seen
  // elsewhere.
  useLayoutEffect(() => {
    const element = hostElementOf(box)
    const covered = hostElementOf(target)
    const frame = element?.offsetParent
    // The refs are read when the effect runs, so the target has to be mounted by then. An element
    // without an offsetParent, as under display none, can't be placed.
    if (!element || !covered || !frame) return undefined
    const place = () => {
      // Both boxes are measured from the viewport, but left and top count from the frame, so the
      // frame's own corner is taken off. A target 40 wide at 100, in a frame at 0 and with padding
      // 8, gives left 92 and width 56.
      const room = frame.getBoundingClientRect()
      const { left, top, width, height } = covered.getBoundingClientRect()
      element.style.left = `${left - room.left - paddingHorizontal}px`
      element.style.top = `${top - room.top - paddingVertical}px`
      element.style.width = `${width + 2 * paddingHorizontal}px`
      element.style.height = `${height + 2 * paddingVertical}px`
    }
    place()
    const observer = new ResizeObserver(place)
    // The frame is watched as well, because a new window size can move the target without resizing
    // it.
    observer.observe(frame)
    observer.observe(covered)
    return () => observer.disconnect()
  }, [box, target, paddingVertical, paddingHorizontal])
}

function SpotlightBody(props: SpotlightProps) {
  const { isOpen, children, message, offset = 12, onConfirm } = props
  const { formatMessage } = useIntl()
  const { rootRef, panelRef } = useOverlay({ isOpen, onBack: onConfirm })
  const light = useRef<View>(null)
  useStandOver(light, props)
  // The anchor is the lit box and not the target, so the offset adds to the padding: with the
  // defaults 4 and 12, the message stands 16px below the target where there is room.
  useAnchoredPlace({ panel: panelRef, anchor: light, isOpen, placement: 'bottom', offset })
  return (
    <Stack
      ref={rootRef}
      position="absolute"
      inset={0}
      overflow="clip"
      animation="medium"
      opacity={isOpen ? 1 : 0}
      visibility={isOpen ? 'visible' : 'hidden'}
      enterStyle={{ opacity: 0 }}
    >
      <Stack
        aria-hidden
        tabIndex={-1}
        position="absolute"
        inset={0}
        cursor="default"
        outlineStyle="none"
        bg="$overlay"
        onPress={onConfirm}
      />
      <Stack
        ref={light}
        aria-hidden
        position="absolute"
        pointerEvents="none"
        alignItems="center"
        justifyContent="center"
        borderRadius="$2"
        bg="$bg"
      >
        {children}
      </Stack>
      <YStack
        ref={panelRef}
        role="dialog"
        aria-modal
        tabIndex={-1}
        outlineStyle="none"
        position="absolute"
        width="$72"
        maxWidth="calc(100% - 16px)"
        gap="$3"
        p="$4"
        borderRadius="$4"
        borderWidth={1}
        borderColor="$border"
        bg="$bg"
        boxShadow="$floating"
      >
        {message}
        <Button size="small" variant="primary" alignSelf="flex-end" onPress={onConfirm}>
          {formatMessage({ id: ETranslations.global_got_it })}
        </Button>
      </YStack>
    </Stack>
  )
}

/** Explains one thing in the page, while all the rest is dimmed. */
export function Spotlight(props: SpotlightProps) {
  const isDrawn = useIsDrawn(props.isOpen)
  return (
    isDrawn && (
      <Portal.Body container={Portal.Constant.SPOTLIGHT_OVERLAY_PORTAL}>
        <SpotlightBody {...props} />
      </Portal.Body>
    )
  )
}
