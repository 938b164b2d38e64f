/*
 * Shows the list in a popover whose open state, anchor and placement come from the select's
 * context. The same context value is provided again around the list, so the list finds it wherever
 * the popover draws its content. The caller's sheet and panel props are spread last and win over
 * the defaults.
 */
import { BasicPopover } from '../popover/BasicPopover'
import { SelectList } from './SelectList'
import { SelectContext, useSelect } from './SelectContext'

const longSheet = { snapPointsMode: 'percent', snapPoints: [65] } as const

/** The list: a sheet on phones, a panel over the trigger on wide windows. */
export function SelectContent() {
  const select = useSelect()
  const { title, placement = 'bottom-start', offset, sheetProps, floatingPanelProps } = select
  return (
    <BasicPopover
      title={title}
      open={select.isOpen}
      onOpenChange={select.changeOpenStatus}
      anchor={select.anchor}
      placement={placement}
      offset={offset}
      sheetProps={{ ...(select.isLong && longSheet), ...sheetProps }}
      floatingPanelProps={{ width: '$56', ...floatingPanelProps }}
      renderContent={
        <SelectContext value={select}>
          <SelectList />
        </SelectContext>
      }
    />
  )
}
