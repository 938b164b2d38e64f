/*
 * Renders the two buttons beside the form's tabs, one for the history and one for the settings
 * dialog. The store's name decides both how screens are opened and which store the dialog's
 * content reads. The settings dialog holds no navigation of its own: it calls back here to open
 * the provider lists or a second dialog for the slippage, whose result is saved in the global
 * settings.
 */
import { useIntl } from 'react-intl'
import { useSettingsAtom } from '@background/states/atoms'
import { IconButton, useInPageDialog, XStack } from '@components/index'
import SlippageSettingDialog, { type Slippage } from '@kit/components/SlippageSettingDialog'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { SwapProviderMirror, useSwapTypeSwitchAtom } from '@kit/states/jotai/contexts/swap'
import { EProtocolOfExchange, ESwapSlippageSegmentKey, ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes } from '@shared/routes'
import {
  EModalSwapRoutes,
  type ModalSwapParamList,
  type SwapStoreParams,
} from '@shared/routes/modals/EModalSwapRoutes'
import { SwapSettings } from './SwapSettings'

/** The ways from the form to the history and to its settings. */
export function SwapHeaderRightActionContainer({ storeName }: SwapStoreParams) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalSwapParamList>()
  const dialog = useInPageDialog()
  const [type] = useSwapTypeSwitchAtom()
  const [, setSettings] = useSettingsAtom()
  // In the modal, a screen is pushed onto the stack that is already open. From the page, SwapModal
  // is opened with that screen inside, as there is no such stack yet.
  const isModalPage = storeName === 'swapModal'
  const settingsTitle = formatMessage({ id: ETranslations.swap_page_settings })

  const openHistory = () => {
    const screen = EModalSwapRoutes.SwapHistoryList
    const isLimit = type === ESwapTabSwitchType.LIMIT
    // The history opens on the kind of order the form is set to; any tab other than the limit one
    // leads to swaps.
    const params = { storeName, type: isLimit ? EProtocolOfExchange.LIMIT : EProtocolOfExchange.SWAP }
    if (isModalPage) navigation.push(screen, params)
    else navigation.pushModal(EModalRoutes.SwapModal, { screen, params })
  }
  // One screen serves both lists, and isBridge tells it which of them to manage.
  const openProviders = (isBridge: boolean) => {
    const screen = EModalSwapRoutes.SwapProviderManager
    const params = { storeName, isBridge }
    if (isModalPage) navigation.push(screen, params)
    else navigation.pushModal(EModalRoutes.SwapModal, { screen, params })
  }
  // The value is written only for a custom slippage. After a custom 20, a change to automatic
  // switches the mode and leaves the 20 stored.
  const saveSlippage = ({ key, value }: Slippage) =>
    setSettings((settings) => ({
      ...settings,
      swapSlippagePercentageMode: key,
      ...(key === ESwapSlippageSegmentKey.CUSTOM && { swapSlippagePercentageCustomValue: value }),
    }))
  // The provider is needed inside the content, since the slippage shown there is read from the
  // swap store. The slippage dialog keeps its footer, unlike this one, where each change applies
  // at once.
  const openSettings = () =>
    dialog.show({
      title: settingsTitle,
      showFooter: false,
      renderContent: (
        <SwapProviderMirror storeName={storeName}>
          <SwapSettings
            onProviders={openProviders}
            onSlippage={(current) =>
              dialog.show({
                title: formatMessage({ id: ETranslations.swap_page_slippage }),
                renderContent: <SlippageSettingDialog {...current} onSave={saveSlippage} />,
              })
            }
          />
        </SwapProviderMirror>
      ),
    })
  return (
    <XStack gap="$1" ml="auto" mr="$-2">
      <IconButton
        icon="ClockTimeHistoryOutline"
        title={formatMessage({ id: ETranslations.global_history })}
        variant="tertiary"
        onPress={openHistory}
      />
      <IconButton icon="SliderHorOutline" title={settingsTitle} variant="tertiary" onPress={openSettings} />
    </XStack>
  )
}
