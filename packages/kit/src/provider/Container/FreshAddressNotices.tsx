/*
 * Turns the event of a refused connection into an error toast with one button, which takes the
 * toast away and pushes the network settings as a modal.
 */
import { Button, Toast } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes, EModalSettingRoutes } from '@shared/routes'

/** Says why a site can't have a Bitcoin account, and leads to the setting that it is up to. */
export function FreshAddressNotices() {
  const navigation = useAppNavigation()
  const { formatMessage } = appLocale.intl
  useAppEvent(EAppEventBusNames.BtcFreshAddressConnectDappRejected, () => {
    // Uses notice, which is declared further down. That works because it runs on a press, and the
    // button can't be pressed before Toast.error has been called.
    const showSettings = () => {
      notice?.close()
      navigation.pushModal(EModalRoutes.SettingModal, {
        screen: EModalSettingRoutes.SettingListSubModal,
        params: { name: 'SettingsNetworks', title: formatMessage({ id: ETranslations.global_networks }) },
      })
    }
    // The toastId is the same for each refusal, so a site that asks again and again names one and
    // the same toast.
    const notice = Toast.error({
      title: formatMessage({ id: ETranslations.wallet_banner_single_address_required_description }),
      toastId: 'freshAddress',
      actions: (
        <Button size="small" onPress={showSettings}>
          {formatMessage({ id: ETranslations.global_settings })}
        </Button>
      ),
    })
  })
  return null
}
