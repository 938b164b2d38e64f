/*
 * Shows a hint beside an element while a mouse rests on it. A box around the trigger follows the
 * pointer and is also the anchor: once shown, the hint is drawn through a portal and placed
 * against that box by `useAnchoredPlace`. Where `md` matches, the trigger is returned bare, with
 * neither box nor hint.
 */
import { useRef, useState, type ReactNode } from 'react'
import type { View } from 'react-native'
import { useAnchoredPlace } from '../overlay/useAnchoredPlace'
import { useOverlayPortal } from '../overlay/WindowLayer'
import { Portal } from '../portal/Portal'
import { SizableText, type SizableTextProps } from '../primitives/SizableText'
import { Stack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'
import { withStaticProperties } from '../utils/withStaticProperties'

export type TooltipProps = {
  renderTrigger: ReactNode
  renderContent: ReactNode
  placement?: 'top' | 'right' | 'bottom' | 'left'
}

const TooltipText = (props: SizableTextProps) => <SizableText size="$bodySm" {...props} />

/**
 * Mounted only while it is shown, which is why `isOpen` is fixed to true. It takes no pointer
 * events, so it can't come between the mouse and what lies beneath.
 */
function Hint({
  anchor,
  placement,
  children,
}: {
  anchor: { current: View | null }
  placement: NonNullable<TooltipProps['placement']>
  children: ReactNode
}) {
  const panel = useRef<View>(null)
  useAnchoredPlace({ panel, anchor, isOpen: true, placement, offset: 6 })
  return (
    <Stack
      ref={panel}
      role="tooltip"
      position="absolute"
      pointerEvents="none"
      maxWidth="$72"
      px="$3"
      py="$2"
      borderRadius="$2"
      bg="$bg"
      borderWidth={1}
      borderColor="$border"
      boxShadow="$floating"
      animation="quick"
      enterStyle={{ opacity: 0 }}
    >
      {typeof children === 'string' ? <TooltipText>{children}</TooltipText> : children}
    </Stack>
  )
}

/** A hint beside what the mouse rests on, until it presses. A finger rests on nothing. */
function WideTooltip({ renderTrigger, renderContent, placement = 'bottom' }: TooltipProps) {
  const anchor = useRef<View>(null)
  // Entering with a finger or a pen leaves it false. After a press it stays false until the mouse
  // leaves and enters again.
  const [isShown, setIsShown] = useState(false)
  const portal = useOverlayPortal()
  return (
    <Stack
      ref={anchor}
      onPointerEnter={({ nativeEvent }) => setIsShown(nativeEvent.pointerType === 'mouse')}
      onPointerLeave={() => setIsShown(false)}
      onPointerDown={() => setIsShown(false)}
    >
      {renderTrigger}
      {isShown && (
        <Portal.Body container={portal}>
          <Hint anchor={anchor} placement={placement}>
            {renderContent}
          </Hint>
        </Portal.Body>
      )}
    </Stack>
  )
}

function TriggerWithTooltip(props: TooltipProps) {
  // Crossing the breakpoint swaps one tree for the other, so the trigger is mounted anew and loses
  // its state.
  return useMedia().md ? props.renderTrigger : <WideTooltip {...props} />
}

/**
 * `Tooltip.Text` gives content that a caller builds the same text size as a plain string gets.
 */
export const Tooltip = withStaticProperties(TriggerWithTooltip, { Text: TooltipText })
