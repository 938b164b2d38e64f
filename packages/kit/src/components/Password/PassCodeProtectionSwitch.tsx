import { Switch, type SwitchProps } from '@components/index'
import { usePasswordPersistAtom } from '@background/states/atoms'

type PassCodeProtectionSwitchProps = Omit<SwitchProps, 'value'> & {
  /** Runs the step that changes the setting, for callers that have something to do around it. */
  onTransition?: (change: () => Promise<void>) => unknown
}

/** Whether the tenth wrong password in a row erases the app's data. */
export function PassCodeProtectionSwitch({
  onChange,
  onTransition = (change) => change(),
  ...props
}: PassCodeProtectionSwitchProps) {
  const [{ enablePasswordErrorProtection }, setPasswordPersist] = usePasswordPersistAtom()
  const change = (enable: boolean) =>
    onTransition(async () => {
      await setPasswordPersist((state) => ({ ...state, enablePasswordErrorProtection: enable }))
      onChange?.(enable)
    })
  return (
    <Switch
      size="small"
      {...props}
      value={enablePasswordErrorProtection}
      onChange={(enable) => void change(enable)}
    />
  )
}
