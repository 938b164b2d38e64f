/*
 * Fills an OverlayPanel with an optional header and the popover's content. The header, the back
 * key and a press outside all end in onDismiss. The content closes by closePopover instead, which
 * it gets from PopoverContext or, when it is a function, as an argument.
 */
import type { ReactNode, RefObject } from 'react'
import { OverlayPanel, type FloatingPanelProps } from '../overlay/OverlayPanel'
import type { Placement } from '../overlay/placePanel'
import type { SheetProps } from '../overlay/useSheet'
import { Stack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'
import { PopoverContext } from './PopoverContext'
import { PopoverHeader } from './PopoverHeader'

type PopoverContentProps = { isOpen: boolean; closePopover: () => Promise<void> }

export type PopoverBodyProps = {
  title?: string
  showHeader?: boolean
  /**
   * A function is called at each render, so its content can follow isOpen.
   */
  renderContent: ReactNode | ((props: PopoverContentProps) => ReactNode)
  /** Beside the trigger, on wide windows. */
  placement?: Placement
  offset?: number
  floatingPanelProps?: FloatingPanelProps
  /** For the sheet that takes the panel's place on phones. */
  sheetProps?: SheetProps
  testID?: string
}

type RawPopoverProps = PopoverBodyProps & {
  isOpen: boolean
  anchor?: RefObject<unknown>
  /** Closes it from within, by the header, the back key or a press outside. */
  onDismiss: () => void
  closePopover: () => Promise<void>
}

export function RawPopover(props: RawPopoverProps) {
  // The header follows the title: without one, or with an empty one, there is none, unless
  // showHeader says otherwise.
  const { isOpen, onDismiss, closePopover, title = '', showHeader = title !== '', renderContent } = props
  const { anchor, placement, offset, floatingPanelProps, sheetProps, testID } = props
  const { md } = useMedia()
  // Only with md and snap points in percent does the content grow to fill the sheet. Elsewhere it
  // keeps its own height, and may shrink and scroll.
  const isFilled = md && sheetProps?.snapPointsMode === 'percent'

  return (
    <OverlayPanel
      isOpen={isOpen}
      isTransient
      onBack={onDismiss}
      onPressOutside={onDismiss}
      onDismiss={onDismiss}
      sheetProps={sheetProps}
      anchor={anchor}
      placement={placement}
      offset={offset}
      floatingPanelProps={floatingPanelProps}
      names={{ 'aria-label': title || undefined, testID }}
    >
      <PopoverContext value={{ closePopover }}>
        {showHeader && <PopoverHeader title={title} onClose={onDismiss} />}
        <Stack flex={isFilled ? 1 : undefined} flexShrink={1} overflow="auto">
          {typeof renderContent === 'function' ? renderContent({ isOpen, closePopover }) : renderContent}
        </Stack>
      </PopoverContext>
    </OverlayPanel>
  )
}
