/*
 * Lists a Bitcoin account's addresses in two sections, unused and used, and loads more used ones
 * as the user scrolls. Reaching the end raises usedCount, which makes the loader run again and
 * return the longer list from its start. The result has three states that the empty list tells
 * apart: undefined while loading, null after a failure, and an object once loaded.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Empty, Page, SectionHeader, SectionList, Spinner } from '@components/index'
import { EmptyFailure } from '@kit/components/Empty'
import { toAddressTypeLabel } from '@kit/components/AddressTypeSelector/toAddressTypeLabel'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { useNetwork } from '@kit/hooks/useNetwork'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EModalReceiveRoutes, ModalReceiveParamList } from '@shared/routes'
import { BtcAddressRow } from '../btcAddresses/BtcAddressRow'
import { loadBtcAddresses } from '../btcAddresses/loadBtcAddresses'

const pageSize = 50

/** Every address at which the account was paid, and those that come next. */
export default function BtcAddresses() {
  const intl = useIntl()
  const { params } = useAppRoute<ModalReceiveParamList, EModalReceiveRoutes.BtcAddresses>()
  const { accountId, networkId, deriveInfo } = params
  const symbol = useNetwork({ networkId })?.symbol
  const [usedCount, setUsedCount] = useState(pageSize)
  // The catch turns a failure into null, since undefined already means that nothing has arrived
  // yet.
  const { result, run } = usePromiseResult(
    () => loadBtcAddresses({ accountId, networkId, usedCount }).catch(() => null),
    [accountId, networkId, usedCount],
  )
  const { unused = [], justUsed = [], used = [], usedTotal = 0 } = result ?? {}
  // Addresses paid since the last renewal stand ahead of the older used ones. Empty sections are
  // dropped, or the list would show bare headings instead of its empty state.
  const sections = [
    { titleId: ETranslations.btc_addresses_unused, data: unused },
    { titleId: ETranslations.btc_addresses_used, data: [...justUsed, ...used] },
  ].filter(({ data }) => data.length > 0)

  const renderEmpty = () => {
    if (result === undefined) return <Spinner size="large" py="$20" />
    if (result)
      return <Empty icon="QrCodeOutline" title={intl.formatMessage({ id: ETranslations.global_no_data })} />
    // A retry has to call run itself, because none of the dependencies has changed.
    return <EmptyFailure onRetry={() => run({ alwaysSetState: true })} />
  }
  const title = intl.formatMessage({ id: ETranslations.btc_addresses_title })
  return (
    <Page>
      <Page.Header title={deriveInfo ? `${title} · ${toAddressTypeLabel(deriveInfo, intl)}` : title} />
      <Page.Body>
        <SectionList
          flex={1}
          sections={sections}
          keyExtractor={({ path, address }) => path || address}
          ListEmptyComponent={renderEmpty()}
          onEndReached={() => {
            // Counts from what is loaded: with 50 of 120 shown it asks for 100, and a second call
            // before those arrive asks for 100 again.
            if (used.length < usedTotal) setUsedCount(used.length + pageSize)
          }}
          renderSectionHeader={({ section }) => (
            <SectionHeader title={intl.formatMessage({ id: section.titleId })} />
          )}
          renderItem={({ item }) => <BtcAddressRow accountId={accountId} item={item} symbol={symbol} />}
        />
      </Page.Body>
    </Page>
  )
}
