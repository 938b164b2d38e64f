import type { ReactNode, RefObject } from 'react'
import { BottomSheet, type SheetProps } from '../overlay/BottomSheet'
import { FloatingPanel, type FloatingPanelProps } from '../overlay/FloatingPanel'
import type { Placement } from '../overlay/placePanel'
import { Stack } from '../primitives/stacks'
import { useMedia } from '../style/useMedia'
import { PopoverContext } from './PopoverContext'
import { PopoverHeader } from './PopoverHeader'

export type PopoverContentProps = { isOpen: boolean; closePopover: () => Promise<void> }

export type PopoverBodyProps = {
  title?: string
  showHeader?: boolean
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

/** The open popover: a sheet on phones, a panel beside its anchor on wide windows. */
export function RawPopover(props: RawPopoverProps) {
  const {
    isOpen,
    anchor,
    onDismiss,
    closePopover,
    title = '',
    showHeader = title !== '',
    renderContent,
  } = props
  const { placement, offset, floatingPanelProps, sheetProps, testID } = props
  const { md } = useMedia()
  const isFilled = sheetProps?.snapPointsMode === 'percent' && md

  const content = (
    <PopoverContext value={{ closePopover }}>
      {showHeader && <PopoverHeader title={title} onClose={onDismiss} />}
      <Stack flex={isFilled ? 1 : undefined} flexShrink={1} overflow="auto">
        {typeof renderContent === 'function' ? renderContent({ isOpen, closePopover }) : renderContent}
      </Stack>
    </PopoverContext>
  )
  const frame = { isOpen, isTransient: true, onBack: onDismiss, onPressOutside: onDismiss }
  const label = { 'aria-label': title || undefined, testID }
  return md ? (
    <BottomSheet {...frame} sheetProps={sheetProps} onDismiss={onDismiss} panel={label}>
      {content}
    </BottomSheet>
  ) : (
    <FloatingPanel
      {...frame}
      dims={!anchor}
      anchor={anchor}
      placement={placement}
      offset={offset}
      panel={{ ...label, ...floatingPanelProps }}
    >
      {content}
    </FloatingPanel>
  )
}
