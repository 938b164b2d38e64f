/*
 * Connects a row's control to one flag in the persisted firmware settings, reading its value from
 * there and writing changes back.
 */
import {
  useFirmwareUpdateDevSettingsPersistAtom,
  type FirmwareUpdateDevSettings,
} from '@background/states/atoms'
import { ControlItem, type ControlItemProps } from '../Tab/DevSettingsSection/ControlItem'

type FirmwareUpdateSectionFieldItemProps = Omit<ControlItemProps, 'subtitle' | 'icon'> & {
  name?: keyof FirmwareUpdateDevSettings
  onValueChange?: (value: boolean) => unknown
}

/** Binds a control to the switch of that name for firmware updates. */
export function FirmwareUpdateSectionFieldItem({
  name,
  onValueChange,
  ...row
}: FirmwareUpdateSectionFieldItemProps) {
  const [flags, setFlags] = useFirmwareUpdateDevSettingsPersistAtom()
  const change = (value: boolean) => {
    // Without a name there is no flag to write, so the change is dropped and `onValueChange` isn't
    // called either.
    if (!name) return
    // Built from the current flags, so changing one keeps the others.
    void setFlags((current) => ({ ...current, [name]: value }))
    onValueChange?.(value)
  }
  return <ControlItem {...row} value={name ? flags[name] : ''} onChange={change} />
}
