import { cloneElement, type ReactElement } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDevSettingsPersistAtom, type DevSettings } from '@background/states/atoms'
import type { IconName, SizableTextProps } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'

type ControlProps = { value?: unknown; onChange?: (value: never) => unknown; 'aria-label'?: string }

type SectionFieldItemProps<Name extends keyof DevSettings> = {
  name?: Name
  title: string
  subtitle?: string
  icon?: IconName
  titleProps?: SizableTextProps
  testID?: string
  onBeforeValueChange?: () => unknown
  onValueChange?: (value: DevSettings[Name]) => unknown
  /** One control with `value` and `onChange`. */
  children: ReactElement<ControlProps>
}

/** Binds a control to the developer setting of that name. */
export function SectionFieldItem<Name extends keyof DevSettings>({
  name,
  title,
  subtitle,
  icon,
  titleProps = { color: '$textCritical' },
  testID = '',
  onBeforeValueChange,
  onValueChange,
  children: control,
}: SectionFieldItemProps<Name>) {
  const [{ settings }] = useDevSettingsPersistAtom()
  const change = async (value: DevSettings[Name]) => {
    if (!name) return
    await onBeforeValueChange?.()
    await backgroundApiProxy.serviceDevSetting.updateDevSetting(name, value)
    onValueChange?.(value)
  }
  return (
    <ListItem icon={icon} title={title} subtitle={subtitle} titleProps={titleProps} testID={testID}>
      {cloneElement(control, {
        'aria-label': title,
        value: name ? settings?.[name] : '',
        onChange: change,
      })}
    </ListItem>
  )
}
