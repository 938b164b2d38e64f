/*
 * Reads one developer setting from the persisted atom for ControlItem, and sends changes through
 * the background service.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useDevSettingsPersistAtom, type DevSettings } from '@background/states/atoms'
import { ControlItem, type ControlItemProps } from './ControlItem'

type SectionFieldItemProps<Name extends keyof DevSettings> = ControlItemProps & {
  name?: Name
  onBeforeValueChange?: () => unknown
  onValueChange?: (value: DevSettings[Name]) => unknown
}

/** Binds a control to the developer setting of that name. */
export function SectionFieldItem<Name extends keyof DevSettings>({
  name,
  onBeforeValueChange,
  onValueChange,
  ...row
}: SectionFieldItemProps<Name>) {
  const [{ settings }] = useDevSettingsPersistAtom()
  const change = async (value: DevSettings[Name]) => {
    // A row without a name shows an empty value and ignores changes.
    if (!name) return
    // The order matters: a hook that throws here prevents the write, and `onValueChange` hears
    // only of writes that succeeded.
    await onBeforeValueChange?.()
    await backgroundApiProxy.serviceDevSetting.updateDevSetting(name, value)
    onValueChange?.(value)
  }
  return <ControlItem {...row} value={name ? settings?.[name] : ''} onChange={change} />
}
