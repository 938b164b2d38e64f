import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { Alert } from '@components/index'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { askQuestion } from '@kit/utils/askQuestion'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import type { VudadDevice } from '@shared/types/member'
import { useVudadAuthV2 } from '../login/useVudadAuthV2'
import { DeviceRow } from './DeviceRow'
import { logOutWithQuestion } from './logOutWithQuestion'

const { serviceVudad } = backgroundApiProxy

/** The devices on which the member is logged in. Each can be logged out, also this one. */
export function DeviceList() {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const { user } = useVudadAuthV2()
  const [{ instanceId: ownId }] = useSettingsPersistAtom()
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
    if (!isSure) return
    await tryWithToast(async () => {
      await serviceVudad.apiLogoutVudadUserDevice({ instanceId })
      await serviceVudad.apiFetchVudadUserInfo()
    })
    await run()
  }
  const logOutThis = async () => {
    if (await logOutWithQuestion()) navigation.popStack()
  }

  if (!result) return <PageLoading isLoading={isLoading} onRetry={run} />
  return (
    <>
      {user.isVudadDeviceLimitExceeded && (
        <Alert
          type="warning"
          mx="$5"
          mb="$3"
          icon="ErrorOutline"
          title={formatMessage({ id: ETranslations.vudad_device_limit_title })}
          description={formatMessage({ id: ETranslations.vudad_device_limit_desc })}
        />
      )}
      {result.map((device) => {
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
