/*
 * Draws a settings row around one control, and clones that control to give it the value, the
 * change handler and the row's title as its accessible name. Row props follow the default title
 * colour, so a caller's `titleProps` replace it whole.
 */
import { cloneElement, type ReactElement } from 'react'
import type { IconName, SizableTextProps } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'

export type ControlItemProps = {
  title: string
  subtitle?: string
  icon?: IconName
  titleProps?: SizableTextProps
  testID?: string
  /** One control with `value` and `onChange`. */
  children: ReactElement<{ value?: unknown; onChange?: (value: never) => unknown; 'aria-label'?: string }>
}

/** Hands the row's control its value. */
export const ControlItem = <Value,>({
  value,
  onChange,
  children: control,
  ...row
}: ControlItemProps & { value: unknown; onChange: (value: Value) => unknown }) => (
  <ListItem titleProps={{ color: '$textCritical' }} {...row}>
    {cloneElement(control, { 'aria-label': row.title, value, onChange })}
  </ListItem>
)
