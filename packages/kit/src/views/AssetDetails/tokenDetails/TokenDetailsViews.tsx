import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { Empty } from '@components/index'
import { TxHistoryListView } from '@kit/components/TxHistoryListView/TxHistoryListView'
import { useAccountData } from '@kit/hooks/useAccountData'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { ProviderJotaiContextHistoryList } from '@kit/states/jotai/contexts/historyList'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalAssetDetailRoutes, type ModalAssetDetailParamList } from '@shared/routes'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { TokenSummary } from './TokenSummary'
import type { TokenTab } from './TokenTab'
import { useTokenHistory } from './useTokenHistory'

type TokenDetailsViewsProps = { tab: TokenTab; walletId: string; indexedAccountId?: string }

function TokenHistory({ tab, walletId, indexedAccountId }: TokenDetailsViewsProps) {
  const { accountId, networkId } = tab
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalAssetDetailParamList>()
  const { account, network } = useAccountData({ accountId, networkId })
  const { txs, hasFailed, reload } = useTokenHistory(tab)
  const openDetails = useCallback(
    (historyTx: AccountHistoryTx) =>
      navigation.push(EModalAssetDetailRoutes.HistoryDetails, { accountId, networkId, historyTx }),
    [navigation, accountId, networkId],
  )
  const failure = !txs && hasFailed && (
    <Empty
      icon="CloudOffOutline"
      description={formatMessage({ id: ETranslations.global_network_error_help_text })}
      buttonProps={{ children: formatMessage({ id: ETranslations.global_retry }), onPress: reload }}
    />
  )
  return (
    <TxHistoryListView
      data={txs ?? []}
      isLoading={!txs}
      owner={{ accountId, networkId, walletId, indexedAccountId, network, address: account?.address ?? '' }}
      onPressHistory={openDetails}
      ListHeaderComponent={<TokenSummary tab={tab} walletId={walletId} />}
      {...(failure && { ListEmptyComponent: failure })}
    />
  )
}

/** A token of one account on one network. */
export const TokenDetailsViews = (props: TokenDetailsViewsProps) => (
  <ProviderJotaiContextHistoryList>
    <TokenHistory {...props} />
  </ProviderJotaiContextHistoryList>
)
