/*
 * Shows signed transactions, signed texts and connected sites in three tabs under one filter. The
 * network picker and the search field in the header set the filter, and the tabs receive it
 * through a context, not through props. That way they share the same network and search text when
 * the user switches between them.
 */
import { useDeferredValue, useMemo, useState } from 'react'
import { useIntl } from 'react-intl'
import { Page, Tabs, type TabsTabBarProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { ConnectedSites } from '../signatureRecord/ConnectedSites'
import { NetworkFilter } from '../signatureRecord/NetworkFilter'
import { SignatureContext } from '../signatureRecord/SignatureContext'
import { SignText } from '../signatureRecord/SignText'
import { Transactions } from '../signatureRecord/Transactions'

/**
 * Defined outside the component, so the tab container gets the same function on each render.
 */
const renderTabBar = (bar: TabsTabBarProps) => <Tabs.TabBar {...bar} scrollable />

/** What was signed with this phone, and for whom. */
export default function SignatureRecord() {
  const { formatMessage } = useIntl()
  const [networkId, setNetworkId] = useState(presetNetworksMap.zodoradaz.id)
  const [searchText, setSearchText] = useState('')
  // The field keeps the raw text and stays quick to type in, while the lists may follow a little
  // later. Typing " abc " searches for "abc".
  const searchContent = useDeferredValue(searchText.trim())
  // Keeps the same object until a part really changes, so a trailing space in the search doesn't
  // make the context's readers render again.
  const filter = useMemo(() => ({ networkId, searchContent }), [networkId, searchContent])
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: ETranslations.settings_signature_record })}
        headerRight={() => <NetworkFilter networkId={networkId} onChange={setNetworkId} />}
        headerSearchBarOptions={{
          placeholder: formatMessage({ id: ETranslations.settings_signature_search }),
          searchBarInputValue: searchText,
          onSearchTextChange: setSearchText,
        }}
      />
      <Page.Body>
        <SignatureContext value={filter}>
          <Tabs.Container renderTabBar={renderTabBar}>
            <Tabs.Tab name={formatMessage({ id: ETranslations.settings_signed_transactions })}>
              <Transactions />
            </Tabs.Tab>
            <Tabs.Tab name={formatMessage({ id: ETranslations.settings_signed_text })}>
              <SignText />
            </Tabs.Tab>
            <Tabs.Tab name={formatMessage({ id: ETranslations.dapp_connected_sites })}>
              <ConnectedSites />
            </Tabs.Tab>
          </Tabs.Container>
        </SignatureContext>
      </Page.Body>
    </Page>
  )
}
