import { cloneElement, type ReactElement } from 'react'
import {
  useFirmwareUpdateDevSettingsPersistAtom,
  type FirmwareUpdateDevSettings,
} from '@background/states/atoms'
import type { SizableTextProps } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'

type ControlProps = { value?: unknown; onChange?: (value: never) => unknown; 'aria-label'?: string }

type FirmwareUpdateSectionFieldItemProps = {
  name?: keyof FirmwareUpdateDevSettings
  title: string
  titleProps?: SizableTextProps
  testID?: string
  onValueChange?: (value: boolean) => unknown
  /** One control with `value` and `onChange`. */
  children: ReactElement<ControlProps>
}

/** Binds a control to the switch of that name for firmware updates. */
export function FirmwareUpdateSectionFieldItem({
  name,
  title,
  titleProps = { color: '$textCritical' },
  testID = '',
  onValueChange,
  children: control,
}: FirmwareUpdateSectionFieldItemProps) {
  const [flags, setFlags] = useFirmwareUpdateDevSettingsPersistAtom()
  const change = (value: boolean) => {
    if (!name) return
    void setFlags((current) => ({ ...current, [name]: value }))
    onValueChange?.(value)
  }
  return (
    <ListItem title={title} titleProps={titleProps} testID={testID}>
      {cloneElement(control, { 'aria-label': title, value: name ? flags[name] : '', onChange: change })}
    </ListItem>
  )
}
