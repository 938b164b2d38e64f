import { useIntl } from 'react-intl'
import { HeaderIconButton } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EModalDeviceManagementRoutes,
  EOnboardingPages,
  type ModalDeviceManagementParamList,
  type OnboardingPagesParamList,
} from '@shared/routes'
import { useAppNavigation } from './useAppNavigation'

/** The way to the maker's devices, from the stack of a user's devices or from that of the first one. */
export function useBuyKelvraHeaderRightButton({
  inDeviceManagementStack = false,
}: { inDeviceManagementStack?: boolean } = {}) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalDeviceManagementParamList & OnboardingPagesParamList>()
  const toKelvraHardwareWalletPage = () =>
    navigation.push(
      inDeviceManagementStack
        ? EModalDeviceManagementRoutes.BuyKelvraHardwareWallet
        : EOnboardingPages.KelvraHardwareWallet,
    )
  return {
    toKelvraHardwareWalletPage,
    headerRight: () => (
      <HeaderIconButton
        icon="QuestionmarkOutline"
        title={formatMessage({ id: ETranslations.device_shop_title })}
        onPress={toKelvraHardwareWalletPage}
      />
    ),
  }
}
