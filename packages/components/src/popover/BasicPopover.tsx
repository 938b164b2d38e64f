/*
 * Joins a trigger, the open state and the panel's body. A press on the trigger goes through
 * usePopoverValue, whose isOpen then reaches RawPopover in the overlay's portal. Closing comes
 * back the same way, by onDismiss from the panel or closePopover from the content.
 */
import { useRef, type ReactNode, type RefObject } from 'react'
import type { View } from 'react-native'
import { Trigger } from '../actions/Trigger'
import { ModalPortalProvider, useOpenerContexts } from '../overlay/openerContexts'
import { useIsDrawn } from '../overlay/useIsDrawn'
import { useOverlayPortal } from '../overlay/WindowLayer'
import { Portal } from '../portal/Portal'
import { RawPopover, type PopoverBodyProps } from './RawPopover'
import { usePopoverValue } from './usePopoverValue'

export type PopoverProps = PopoverBodyProps & {
  /** Without it the popover holds its state itself. */
  open?: boolean
  onOpenChange?: (isOpen: boolean) => void
  renderTrigger?: ReactNode
  /** What the panel stands beside, when that isn't the trigger. */
  anchor?: RefObject<unknown>
  /** Keeps the content's state between openings. */
  keepChildrenMounted?: boolean
  trackID?: string
  /** The trigger takes no presses. */
  disabled?: boolean
}

/** Content that opens beside its trigger. */
export function BasicPopover({
  open,
  onOpenChange,
  renderTrigger,
  disabled,
  anchor,
  keepChildrenMounted = false,
  trackID,
  ...body
}: PopoverProps) {
  const value = usePopoverValue(open, onOpenChange, trackID)
  // The body goes when this turns false, not at once with isOpen. With keepChildrenMounted it
  // stays even then, and RawPopover is just told that it isn't open.
  const isDrawn = useIsDrawn(value.isOpen)
  const trigger = useRef<View>(null)
  // What stands in a portal sees the contexts around the layer, not those around the trigger, so
  // they are gathered here and provided again inside the portal.
  const contexts = useOpenerContexts()
  const portal = useOverlayPortal()

  return (
    <>
      {renderTrigger && (
        <Trigger ref={trigger} disabled={disabled} onPress={value.openPopover}>
          {renderTrigger}
        </Trigger>
      )}
      {(isDrawn || keepChildrenMounted) && (
        <Portal.Body container={portal}>
          <ModalPortalProvider contexts={contexts}>
            <RawPopover
              {...body}
              isOpen={value.isOpen}
              anchor={anchor ?? (renderTrigger ? trigger : undefined)}
              onDismiss={() => value.onOpenChange?.(false)}
              closePopover={value.closePopover}
            />
          </ModalPortalProvider>
        </Portal.Body>
      )}
    </>
  )
}
