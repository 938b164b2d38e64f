/*
 * Renders the rows through which a hardware device is changed: wallpaper, firmware, firmware type,
 * PIN, passphrase and lock. Rows that give the device a task hand a function to the parent's
 * `runDeviceTask`, and the parent's `runningTask` comes back as a prop to disable the rows and
 * mark the busy one. The firmware rows lead to the update modal instead, and a switch to the other
 * type passes through `useFirmwareChangeDialog` first. Switch positions are read from the `device`
 * record and not kept here, so a changed setting shows once the parent passes a newer record.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Switch, Toast } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { Section } from '@kit/components/Section/Section'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EFirmwareType } from '@shared/enums/firmwareType'
import { isHavraDevice } from '@shared/hardware/isHavraDevice'
import { ETranslations } from '@shared/locale/ETranslations'
import { EAccountManagerStacksRoutes, EModalFirmwareUpdateRoutes, EModalRoutes } from '@shared/routes'
import type { DeviceFacts } from '@shared/types/deviceFacts'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import { useFirmwareChangeDialog } from '../firmwareType/useFirmwareChangeDialog'
import { summarizeDevice } from './summarizeDevice'

/**
 * `label` has no row here, yet as `runningTask` it disables the rows like any other name.
 */
export type DeviceTaskName = 'label' | 'passphrase' | 'pinInApp' | 'pin' | 'lock'

type DeviceSettingsProps = {
  walletId: string
  device: RefilledDevice
  facts: DeviceFacts
  runningTask?: DeviceTaskName
  /**
   * Takes the task as a function, so the device call starts only when the parent runs it. The
   * boolean it resolves to tells `lock` whether to report success.
   */
  runDeviceTask: (name: DeviceTaskName, task: () => Promise<unknown>) => Promise<boolean>
}

/** What can be changed on a device. It is asked only for what is pressed. */
export function DeviceSettings({ walletId, device, facts, runningTask, runDeviceTask }: DeviceSettingsProps) {
  const { connectId, deviceType, verifiedAtVersion, featuresInfo, settings } = device
  const { serviceHardware } = backgroundApiProxy
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const text = (id: ETranslations) => formatMessage({ id })
  const { firmwareType, firmwareVersionDisplay, isAllowChangeFirmwareType, addWallpaperTitleId } =
    summarizeDevice({ facts, verifiedAtVersion })

  // Called without an argument, it sends `firmwareType` as undefined, which is the plain update
  // with no target type. A change of type passes the wanted one.
  const openUpdate = (toFirmwareType?: EFirmwareType) =>
    navigation.pushModal(EModalRoutes.FirmwareUpdateModal, {
      screen: EModalFirmwareUpdateRoutes.ChangeLog,
      params: { connectId, firmwareType: toFirmwareType },
    })
  // `onSuccess` is called with the target and the current type; `openUpdate` takes just the first,
  // so the modal opens for the target. Where the bootloader is too old, the update opens without a
  // type.
  const firmwareChange = useFirmwareChangeDialog({
    device,
    onSuccess: openUpdate,
    onUpgradeFirmware: () => openUpdate(),
  })
  // Whatever isn't Bitcoin-only gets Bitcoin-only as its other type. From Universal the dialog
  // therefore checks the bootloader first, while from Bitcoin-only the target is Universal and
  // `onSuccess` follows at once.
  const otherFirmwareType =
    firmwareType === EFirmwareType.BitcoinOnly ? EFirmwareType.Universal : EFirmwareType.BitcoinOnly

  const isBusy = runningTask !== undefined
  // With `runningTask` at 'pin', the PIN row is disabled and loading, while the lock row is only
  // disabled. One task at a time can be started from here.
  const rowOf = (name: DeviceTaskName) => ({ disabled: isBusy, isLoading: runningTask === name })
  // Missing features or an unset flag count as off, so the switch gets a real boolean.
  const hasPassphrases = featuresInfo?.passphrase_protection === true
  const lock = async () => {
    // The toast waits for the task's outcome: if it resolves to false, nothing is announced here.
    const isDone = await runDeviceTask('lock', () => serviceHardware.lockDevice({ connectId }))
    if (isDone) Toast.success({ title: text(ETranslations.device_locked) })
  }

  return (
    <>
      <ListItem
        icon="ImageMountainsOutline"
        title={text(addWallpaperTitleId)}
        drillIn
        disabled={isBusy}
        onPress={() =>
          navigation.pushModal(EModalRoutes.AccountManagerStacks, {
            screen: EAccountManagerStacksRoutes.HardwareHomeScreenModal,
            params: { walletId },
          })
        }
      />
      <ListItem
        icon="DownloadOutline"
        title={text(ETranslations.global_firmware)}
        subtitle={firmwareVersionDisplay}
        drillIn
        disabled={isBusy}
        onPress={() => openUpdate()}
      />
      {isAllowChangeFirmwareType && (
        <ListItem
          icon="SwitchHorOutline"
          title={text(
            otherFirmwareType === EFirmwareType.BitcoinOnly
              ? ETranslations.device_firmware_type_bitcoin
              : ETranslations.device_firmware_type_universal,
          )}
          drillIn
          disabled={isBusy}
          onPress={() =>
            firmwareChange.show({
              hasAllowChangeFirmwareType: isAllowChangeFirmwareType,
              targetFirmwareType: otherFirmwareType,
              fromFirmwareType: firmwareType,
            })
          }
        />
      )}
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
              disabled={isBusy}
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
            disabled={isBusy}
            value={hasPassphrases}
            onChange={(passphraseEnabled) =>
              runDeviceTask('passphrase', () =>
                serviceHardware.setPassphraseEnabled({ walletId, passphraseEnabled }),
              )
            }
          />
        </ListItem>
        <ListItem icon="LockOutline" title={text(ETranslations.device_lock)} {...rowOf('lock')} onPress={lock} />
      </Section>
    </>
  )
}
