/*
 * Joins the content of an action list to a popover and keeps whether it is open. The popover's own
 * requests and those of the items both end in `change`, which sets the state, logs, and then tells
 * the callbacks.
 */
import { useState } from 'react'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { BasicPopover, type PopoverProps } from '../popover/BasicPopover'
import { ActionListContent, type ActionListContentProps } from './ActionListContent'

export type ActionListProps = ActionListContentProps &
  Pick<
    PopoverProps,
    'title' | 'renderTrigger' | 'disabled' | 'placement' | 'offset' | 'floatingPanelProps' | 'testID'
  > & {
    /**
     * Read on mounting only. Starting open doesn't pass through `change`, so it is neither logged
     * nor told here; `showActionList` logs it by itself.
     */
    defaultOpen?: boolean
    onOpenChange?: (isOpen: boolean) => void
    onClose?: () => void
    trackID?: string
  }

export function BasicActionList({
  defaultOpen = false,
  onOpenChange,
  onClose,
  trackID,
  items,
  sections,
  renderItemsAsync,
  ...popover
}: ActionListProps) {
  const [isOpen, setIsOpen] = useState(defaultOpen)
  const change = (next: boolean) => {
    // Asking for the state that is already rendered has no effect: nothing is logged and no
    // callback runs.
    if (next === isOpen) return
    setIsOpen(next)
    const { actionListOpen, actionListClose } = defaultLogger.ui.actionList
    if (trackID) (next ? actionListOpen : actionListClose)({ trackId: trackID })
    onOpenChange?.(next)
    // Closing is told twice, first to `onOpenChange` and then here.
    if (!next) onClose?.()
  }
  return (
    <BasicPopover
      placement="bottom-end"
      {...popover}
      open={isOpen}
      onOpenChange={change}
      floatingPanelProps={{ width: '$56', ...popover.floatingPanelProps }}
      renderContent={
        <ActionListContent
          items={items}
          sections={sections}
          renderItemsAsync={renderItemsAsync}
          onClose={() => change(false)}
        />
      }
    />
  )
}
