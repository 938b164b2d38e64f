import { useIntl } from 'react-intl'
import { Dialog, HeaderIconButton, Page, SectionHeader, SectionList } from '@components/index'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { EmptyHistory } from '@kit/components/Empty'
import { PageLoading } from '@kit/components/LazyLoadPage/PageLoading'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { formatDate } from '@shared/helpers/formatDate'
import { getSwapHistoryKey } from '@shared/helpers/getSwapHistoryKey'
import { ETranslations } from '@shared/locale/ETranslations'
import { defaultLogger } from '@shared/logger/defaultLogger'
import {
  EModalSwapRoutes,
  type ModalSwapParamList,
  type SwapStoreParams,
} from '@shared/routes/modals/EModalSwapRoutes'
import type { SwapHistoryItem } from '@shared/types/swapHistoryItem'
import { SwapTxHistoryListCell } from './SwapTxHistoryListCell'
import { useSwapHistory } from './useSwapHistory'

function groupByDay(items: readonly SwapHistoryItem[]) {
  const days = new Map<string, SwapHistoryItem[]>()
  for (const item of items) {
    const day = formatDate(item.date.created, { hideTimeForever: true })
    days.set(day, [...(days.get(day) ?? []), item])
  }
  return [...days].map(([title, data]) => ({ title, data }))
}

/** Every swap and bridge that was sent from here. */
export function SwapHistoryList({ storeName }: SwapStoreParams) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalSwapParamList>()
  const { result: items, isLoading, run } = useSwapHistory()
  const title = formatMessage({ id: ETranslations.swap_history_clear })
  const clear = () =>
    Dialog.show({
      title,
      description: formatMessage({ id: ETranslations.swap_history_clear_desc }),
      icon: 'DeleteOutline',
      tone: 'destructive',
      onConfirmText: formatMessage({ id: ETranslations.global_clear }),
      onConfirm: async () => {
        await backgroundApiProxy.serviceSwap.cleanSwapHistoryItems()
        defaultLogger.swap.cleanSwapOrder.cleanSwapOrder({ cleanFrom: 'historyList' })
      },
    })
  const open = ({ txInfo }: SwapHistoryItem) => {
    const { useOrderId, orderId = '', txId = '' } = txInfo
    const key = useOrderId ? { orderId } : { txId }
    navigation.push(EModalSwapRoutes.SwapHistoryDetail, { storeName, ...key })
  }
  if (!items) return <PageLoading isLoading={isLoading} onRetry={run} />
  return (
    <>
      {items.length > 0 && (
        <Page.Header
          headerRight={() => <HeaderIconButton icon="DeleteOutline" title={title} onPress={clear} />}
        />
      )}
      <SectionList
        sections={groupByDay(items)}
        keyExtractor={({ txInfo }) => getSwapHistoryKey(txInfo)}
        renderSectionHeader={({ section }) => <SectionHeader title={section.title} />}
        renderItem={({ item }) => <SwapTxHistoryListCell item={item} onPress={() => open(item)} />}
        ListEmptyComponent={<EmptyHistory />}
      />
    </>
  )
}
