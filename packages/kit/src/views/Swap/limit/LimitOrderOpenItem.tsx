import { useIntl } from 'react-intl'
import { useInAppNotificationAtom } from '@background/states/atoms'
import { Icon, listItemPressStyle, SizableText, Spinner, XStack } from '@components/index'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useSwapTypeSwitchAtom } from '@kit/states/jotai/contexts/swap'
import { EProtocolOfExchange, ESwapLimitOrderStatus, ESwapTabSwitchType } from '@shared/enums/swap'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalRoutes } from '@shared/routes'
import {
  EModalSwapRoutes,
  type ModalSwapParamList,
  type SwapStoreParams,
} from '@shared/routes/modals/EModalSwapRoutes'

/** Leads to the orders that wait for their price. */
export function LimitOrderOpenItem({ storeName }: SwapStoreParams) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalSwapParamList>()
  const [type] = useSwapTypeSwitchAtom()
  const [{ swapLimitOrders, swapLimitOrdersLoading }] = useInAppNotificationAtom()
  const num = swapLimitOrders.filter(({ status }) => status === ESwapLimitOrderStatus.OPEN).length
  if (type !== ESwapTabSwitchType.LIMIT || num === 0) return null

  const screen = EModalSwapRoutes.SwapHistoryList
  const params = { storeName, type: EProtocolOfExchange.LIMIT }
  const open = () =>
    storeName === 'swapModal'
      ? navigation.push(screen, params)
      : navigation.pushModal(EModalRoutes.SwapModal, { screen, params })
  return (
    <XStack
      role="button"
      alignItems="center"
      gap="$2"
      minHeight="$11"
      px="$4"
      py="$2"
      borderRadius="$3"
      bg="$bgSubdued"
      userSelect="none"
      {...listItemPressStyle}
      onPress={open}
    >
      <Icon name="ClockTimeHistorySolid" size="$5" color="$iconSubdued" />
      <SizableText size="$bodyMdMedium" flex={1}>
        {formatMessage({ id: ETranslations.Limit_open_limit_order }, { num })}
      </SizableText>
      {swapLimitOrdersLoading ? (
        <Spinner size="small" />
      ) : (
        <Icon name="ArrowRightOutline" size="$5" color="$iconSubdued" />
      )}
    </XStack>
  )
}
