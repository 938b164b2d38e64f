/*
 * Shows one transaction of an account, from its title down to the facts noted by the chain.
 * HistoryDetailsView gets the entry from useHistoryEntry and shows a spinner or a failure as long
 * as there is none. Entry then derives the description, the parties and the address labels, and
 * hands them to the sections. A chain can put its own flow in place of the common one and add
 * attributes.
 */
import { useIntl } from 'react-intl'
import { buildAddressMapInfoKey, showCancelled } from '@chains/display'
import { Divider, Page, Spinner } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { findSwapRecipient } from '@kit/components/TxAction/transfer/findSwapRecipient'
import { useAccountData } from '@kit/hooks/useAccountData'
import { useVaultSettings } from '@kit/hooks/useVaultSettings'
import type { AddressBadges } from '@kit/states/jotai/contexts/historyList'
import { HYPERLIQUID_DEPOSIT_ADDRESS, PERPS_NETWORK_ID } from '@shared/constants/perps'
import { EHistoryTxDetailsBlock } from '@shared/enums/historyTxDetailsBlock'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { findPerpMove, namePerpSide } from '@shared/perps/findPerpMove'
import type { HistoryDetailsParams } from '@shared/routes'
import type { AccountHistoryTx } from '@shared/types/accountHistoryTx'
import { getHistoryTxMeta } from './chains/getHistoryTxMeta'
import { describeTx } from './describeTx'
import { getTxParties } from './getTxParties'
import type { HistoryEntry } from './loadHistoryEntry'
import { NotificationAccountInfo } from './NotificationAccountInfo'
import { TxFacts } from './TxFacts'
import { TxFlow } from './TxFlow'
import { TxOverview } from './TxOverview'
import { useHistoryEntry } from './useHistoryEntry'

/**
 * Both parts are constants, so the key is built once and serves every entry.
 */
const exchangeKey = buildAddressMapInfoKey({
  networkId: PERPS_NETWORK_ID,
  address: HYPERLIQUID_DEPOSIT_ADDRESS,
})

/**
 * Only the first action is looked at. Without an asset transfer in it, both lists are empty and
 * the decision rests on the network and the swap info.
 */
const findMove = ({ decodedTx: { networkId, actions }, swapInfo }: AccountHistoryTx) => {
  const { sends = [], receives = [] } = actions[0]?.assetTransfer ?? {}
  return findPerpMove({ networkId, sends, receives, swapInfo })
}

function Entry({ historyTx, txDetails, ...known }: HistoryEntry & { addressMap?: AddressBadges }) {
  const intl = useIntl()
  const perpMove = findMove(historyTx)
  // For a perps move the exchange's address gets a label naming the side. It comes last in a new
  // object, so it wins over a label already there and the map from the route stays unchanged.
  const addressMap = perpMove
    ? { ...known.addressMap, [exchangeKey]: { label: intl.formatMessage({ id: namePerpSide(perpMove) }) } }
    : known.addressMap
  const { decodedTx, swapInfo } = historyTx
  const { accountId, networkId, owner } = decodedTx
  const { account } = useAccountData({ accountId, networkId })
  // Without settings isUtxo is undefined, which the functions below have to accept.
  const { isUtxo } = useVaultSettings({ networkId }) ?? {}
  const description = describeTx({ historyTx, isUTXO: isUtxo, intl })
  // An empty address falls back to the owner as well, as does an account that isn't there yet.
  const accountAddress = account?.address || owner
  // Only the parties are taken from this form. The overview, a chain's own sections and the facts
  // get the transaction as it was recorded.
  const shownTx = showCancelled(historyTx)
  const parties = getTxParties({ decodedTx: shownTx, txDetails, accountAddress, isUtxo, intl })
  const meta = getHistoryTxMeta({ impl: networkHelpers.getNetworkImpl({ networkId }) })
  // Either section can be missing for a chain: without a flow TxFlow steps in, without attributes
  // nothing is shown.
  const { [EHistoryTxDetailsBlock.Flow]: OwnFlow, [EHistoryTxDetailsBlock.Attributes]: Attributes } = meta
  return (
    <>
      <Page.Header title={description.title} />
      <TxOverview historyTx={historyTx} description={description} />
      <Divider mx="$5" />
      {OwnFlow ? (
        <OwnFlow decodedTx={decodedTx} txDetails={txDetails} addressMap={addressMap} />
      ) : (
        <TxFlow
          {...parties}
          recipient={swapInfo && findSwapRecipient(swapInfo)}
          networkId={networkId}
          addressMap={addressMap}
        />
      )}
      {Attributes && <Attributes decodedTx={decodedTx} txDetails={txDetails} />}
      <Divider mx="$5" />
      <TxFacts historyTx={historyTx} txDetails={txDetails} />
    </>
  )
}

/** One transaction of an account. */
export function HistoryDetailsView({ params }: { params: HistoryDetailsParams }) {
  const { formatMessage } = useIntl()
  const { accountId, networkId, addressMap } = params
  const { entry, isLoaded, reload } = useHistoryEntry(params)
  // An entry is shown as soon as there is one, whatever isLoaded says.
  if (entry) {
    // Only parameters with a transactionHash bring up the account row. The test is for the key
    // itself, so params without it skip the row.
    return (
      <>
        <Entry {...entry} addressMap={addressMap} />
        {'transactionHash' in params && (
          <NotificationAccountInfo
            notificationAccountId={accountId}
            networkId={networkId}
            addressMap={addressMap}
            allowClickAccountNameSwitch
          />
        )}
      </>
    )
  }
  // Without an entry, isLoaded tells waiting from failure: first the spinner, then the message
  // with a retry that calls reload.
  return (
    <>
      <Page.Header title={formatMessage({ id: ETranslations.global_history })} />
      {isLoaded ? (
        <EmptyLoadFailure
          description={formatMessage({ id: ETranslations.history_not_found })}
          onRetry={reload}
        />
      ) : (
        <Spinner size="large" my="$10" />
      )}
    </>
  )
}
