import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { Empty, ListView, Stack } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { newestFirst } from '@shared/helpers/readPastTime'
import { ETranslations } from '@shared/locale/ETranslations'
import {
  EModalSwapRoutes,
  type ModalSwapParamList,
  type SwapStoreParams,
} from '@shared/routes/modals/EModalSwapRoutes'
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { LimitOrderCard } from './LimitOrderCard'
import { useCancelLimitOrder } from './useCancelLimitOrder'
import { useLimitOrders } from './useLimitOrders'

function Row({ item, onPress }: { item: SwapLimitOrder; onPress: () => void }) {
  const { isCancelling, askToCancel } = useCancelLimitOrder(item, 'list')
  return (
    <Stack px="$5" pb="$3">
      <LimitOrderCard item={item} isCancelling={isCancelling} onCancel={askToCancel} onPress={onPress} />
    </Stack>
  )
}

/** The account's limit orders, the newest first. */
export function LimitOrderList({ storeName }: SwapStoreParams) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalSwapParamList>()
  const { orders, isLoading, hasFailed, retry } = useLimitOrders()
  const renderItem = useCallback(
    ({ item }: { item: SwapLimitOrder }) => (
      <Row
        item={item}
        onPress={() =>
          navigation.push(EModalSwapRoutes.LimitOrderDetail, { storeName, orderId: item.orderId })
        }
      />
    ),
    [navigation, storeName],
  )
  if (orders.length === 0) {
    if (isLoading) return <PageLoading isLoading onRetry={retry} />
    if (hasFailed) {
      return (
        <EmptyLoadFailure title={formatMessage({ id: ETranslations.limit_orders_failed })} onRetry={retry} />
      )
    }
    return (
      <Empty
        icon="ClockTimeHistoryOutline"
        title={formatMessage({ id: ETranslations.limit_orders_empty })}
        description={formatMessage({ id: ETranslations.limit_orders_empty_desc })}
      />
    )
  }
  return (
    <ListView
      data={orders.toSorted(newestFirst(({ createdAt }) => createdAt))}
      keyExtractor={({ orderId }) => orderId}
      renderItem={renderItem}
    />
  )
}
