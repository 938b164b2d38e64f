/*
 * Loads the member's devices and shows a row with a logout button for each, below the device limit
 * warning. Logging out another device asks first, then calls the server and reloads the list.
 * Logging out this device goes through the shared logout question and closes the pages.
 */
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { askQuestion } from '@kit/utils/askQuestion'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { VudadDevice } from '@shared/types/member'
import { DeviceLimitAlert } from './DeviceLimitAlert'
import { DeviceRow } from './DeviceRow'
import { logOutWithQuestion } from './logOutWithQuestion'

const { serviceVudad } = backgroundApiProxy

/** The devices on which the member is logged in. Each can be logged out, also this one. */
export function DeviceList() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const [{ instanceId: ownId }] = useSettingsPersistAtom()
  // Loaded again when the page regains focus, as the list can change on other devices.
  const { result, isLoading, run } = usePromiseResult(() => serviceVudad.apiGetVudadUserDevices(), [], {
    watchLoading: true,
    revalidateOnFocus: true,
  })

  const logOutOther = async ({ instanceId, deviceName, platformName }: VudadDevice) => {
    const isSure = await askQuestion({
      title: formatMessage(
        { id: ETranslations.vudad_log_out_device_question },
        { device: deviceName || platformName },
      ),
      description: formatMessage({ id: ETranslations.vudad_log_out_device_desc }),
      onConfirmText: formatMessage({ id: ETranslations.vudad_log_out }),
    })
    // A refusal ends here, before any request or reload.
    if (!isSure) return
    await tryWithToast(async () => {
      await serviceVudad.apiLogoutVudadUserDevice({ instanceId })
      // The limit warning depends on the user and not on this list, so the user is fetched too. If
      // the logout fails, this step is skipped.
      await serviceVudad.apiFetchVudadUserInfo()
    })
    // No row is removed locally, so only a new load can make the list show the change.
    await run()
  }
  const logOutThis = async () => {
    if (await logOutWithQuestion()) navigation.popStack()
  }

  // An empty list is truthy and passes, so this covers only a missing result.
  if (!result) return <PageLoading isLoading={isLoading} onRetry={run} />
  return (
    <>
      <DeviceLimitAlert />
      {result.map((device) => {
        // The own device is found by comparing the instance id in the persisted settings with that
        // of the row.
        const isOwn = device.instanceId === ownId
        return (
          <DeviceRow
            key={device.instanceId}
            device={device}
            isOwn={isOwn}
            onLogOut={() => (isOwn ? logOutThis() : logOutOther(device))}
          />
        )
      })}
    </>
  )
}
