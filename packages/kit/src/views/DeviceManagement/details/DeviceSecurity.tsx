/*
 * Lets the owner change the PIN, choose where it is entered, switch the passphrase on or off and
 * lock the device. Each action is a named task handed to the parent's `runDeviceTask`, and
 * `runningTask` comes back as a prop to disable the rows. The switches keep no state of their own:
 * they show what `device` says and move once the parent has reloaded it.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Switch, Toast } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Section } from '@kit/components/Section/Section'
import { isHavraDevice } from '@shared/hardware/isHavraDevice'
import { ETranslations } from '@shared/locale/ETranslations'
import type { RefilledDevice } from '@shared/types/refilledRecords'

/**
 * 'label' is not started here but by the parent's rename. It belongs to the same set so that
 * renaming blocks these rows as well.
 */
export type DeviceTaskName = 'label' | 'passphrase' | 'pinInApp' | 'pin' | 'lock'

type DeviceSecurityProps = {
  walletId: string
  device: RefilledDevice
  runningTask?: DeviceTaskName
  /**
   * Resolves to whether the task was done, which `lock` relies on for its message.
   */
  runDeviceTask: (name: DeviceTaskName, task: () => Promise<unknown>) => Promise<boolean>
}

/** By what the device and its hidden wallets are opened. */
export function DeviceSecurity({ walletId, device, runningTask, runDeviceTask }: DeviceSecurityProps) {
  // `settings` and `featuresInfo` may be missing, and the switches compare with `true`, so an
  // unknown setting is shown as off.
  const { connectId, deviceType, featuresInfo, settings } = device
  const { serviceHardware } = backgroundApiProxy
  const { formatMessage } = useIntl()
  const text = (id: ETranslations) => formatMessage({ id })
  const disabled = runningTask !== undefined
  // Any running task disables all rows, but only its own row shows the loading state. While 'pin'
  // runs, the PIN row gets both flags as true, and the lock row gets `disabled` true and
  // `isLoading` false.
  const rowOf = (name: DeviceTaskName) => ({ disabled, isLoading: runningTask === name })
  const lock = async () => {
    const isDone = await runDeviceTask('lock', () => serviceHardware.lockDevice({ connectId }))
    // Success is announced only for a task that was done; a false result shows no message here.
    if (isDone) Toast.success({ title: text(ETranslations.device_locked) })
  }
  return (
    <Section title={text(ETranslations.settings_security)} titleProps={{ px: '$5' }}>
      <ListItem
        icon="PasswordOutline"
        title={text(ETranslations.device_change_pin)}
        drillIn
        {...rowOf('pin')}
        onPress={() => runDeviceTask('pin', () => serviceHardware.changePin(connectId))}
      />
      {!isHavraDevice(deviceType) && (
        <ListItem icon="DotGridOutline" title={text(ETranslations.device_pin_in_app)} {...rowOf('pinInApp')}>
          <Switch
            size="small"
            aria-label={text(ETranslations.device_pin_in_app)}
            disabled={disabled}
            value={settings?.inputPinOnSoftware === true}
            onChange={(inputPinOnSoftware) =>
              runDeviceTask('pinInApp', () =>
                serviceHardware.setInputPinOnSoftware({ walletId, inputPinOnSoftware }),
              )
            }
          />
        </ListItem>
      )}
      <ListItem
        icon="KeyOutline"
        title={text(ETranslations.device_passphrase)}
        subtitle={text(ETranslations.device_passphrase_desc)}
        {...rowOf('passphrase')}
      >
        <Switch
          size="small"
          aria-label={text(ETranslations.device_passphrase)}
          disabled={disabled}
          value={featuresInfo?.passphrase_protection === true}
          onChange={(passphraseEnabled) =>
            runDeviceTask('passphrase', () =>
              serviceHardware.setPassphraseEnabled({ walletId, passphraseEnabled }),
            )
          }
        />
      </ListItem>
      <ListItem
        icon="LockOutline"
        title={text(ETranslations.device_lock)}
        {...rowOf('lock')}
        onPress={lock}
      />
    </Section>
  )
}
