/*
 * Shows a token's history as a list with its summary on top, inside a history context made for
 * each tab. A tab with a whole token goes straight to the list; another passes through UnheldToken
 * first, which hands back a completed tab for the same list. Amounts and history come from
 * separate hooks, each with its own state and retry, so one can be shown while the other is
 * missing or old.
 */
import { useCallback } from 'react'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { OldAmountsNotice } from '@kit/components/TokenListView/OldAmountsNotice'
import { HistoryNotice } from '@kit/components/TxHistoryListView/HistoryNotice'
import { TxHistoryListView } from '@kit/components/TxHistoryListView/TxHistoryListView'
import { useAccountData } from '@kit/hooks/useAccountData'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  addressesInfoAtom,
  ProviderJotaiContextHistoryList,
  useHistoryListContextData,
} from '@kit/states/jotai/contexts/historyList'
import { EModalAssetDetailRoutes, type ModalAssetDetailParamList } from '@shared/routes'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { TokenSummary } from './TokenSummary'
import { isWholeTab, type AnyTokenTab, type TokenTab } from './TokenTab'
import { UnheldToken } from './UnheldToken'
import { useTokenAmounts } from './useTokenAmounts'
import { useTokenHistory } from './useTokenHistory'

/**
 * Takes either kind of tab by default. TokenHistory narrows it to TokenTab, so the compiler
 * refuses a tab that hasn't been through isWholeTab or UnheldToken.
 */
type TokenDetailsViewsProps<Tab = AnyTokenTab> = { tab: Tab; walletId: string; indexedAccountId?: string }

function TokenHistory({ tab, walletId, indexedAccountId }: TokenDetailsViewsProps<TokenTab>) {
  const { accountId, networkId } = tab
  const navigation = useAppNavigation<ModalAssetDetailParamList>()
  const { account, network } = useAccountData({ accountId, networkId })
  // The store is used in place of a subscription: the address map is read at the moment of the
  // press, so it is current then, and changes to it don't give openDetails a new identity.
  const { store } = useHistoryListContextData()
  const { amounts, isOld, reload: reloadAmounts } = useTokenAmounts(tab)
  // While txs is undefined the list is told that it is loading; if hasFailed is set as well, it
  // also gets a failure view with a retry. Once there are txs they stay on show, and a failure is
  // told in a notice instead.
  const { txs, hasFailed, untoldNetworkIds, reload } = useTokenHistory(tab)
  const openDetails = useCallback(
    (historyTx: AccountHistoryTx) =>
      navigation.push(EModalAssetDetailRoutes.HistoryDetails, {
        accountId,
        networkId,
        historyTx,
        addressMap: store.get(addressesInfoAtom()),
      }),
    [navigation, store, accountId, networkId],
  )
  return (
    <TxHistoryListView
      data={txs ?? []}
      isLoading={!txs}
      owner={{ accountId, networkId, walletId, indexedAccountId, network, address: account?.address ?? '' }}
      onPressHistory={openDetails}
      ListHeaderComponent={<TokenSummary tab={tab} walletId={walletId} amounts={amounts} />}
      ListNoticeComponent={
        <>
          <OldAmountsNotice
            networkIds={isOld ? [networkId] : []}
            checkIsKnown={() => amounts !== undefined}
            onRetry={reloadAmounts}
            mx="$5"
            my="$2"
          />
          {txs && <HistoryNotice {...{ hasFailed, untoldNetworkIds }} onRetry={reload} />}
        </>
      }
      {...(!txs && hasFailed && { ListEmptyComponent: <EmptyLoadFailure onRetry={reload} /> })}
    />
  )
}

/** A token of one account on one network. */
export const TokenDetailsViews = ({ tab, ...owner }: TokenDetailsViewsProps) => (
  <ProviderJotaiContextHistoryList>
    {isWholeTab(tab) ? (
      <TokenHistory {...owner} tab={tab} />
    ) : (
      <UnheldToken tab={tab}>{(whole) => <TokenHistory {...owner} tab={whole} />}</UnheldToken>
    )}
  </ProviderJotaiContextHistoryList>
)
