import { useIntl } from 'react-intl'
import { ListView, Page } from '@components/index'
import { EmptyToken } from '@kit/components/Empty'
import { useAggregateTokensListMapAtom } from '@kit/states/jotai/contexts/tokenList'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AggregateTokenSelectorParams } from '@shared/routes'
import { AggregateTokenListItem } from './AggregateTokenListItem'
import { useChooseToken } from './useChooseToken'

/** Asks on which network an asset is meant that the account has on several. */
export function AggregateTokenSelector(params: AggregateTokenSelectorParams) {
  const { formatMessage } = useIntl()
  const [aggregateTokenListMap] = useAggregateTokensListMapAtom()
  const choose = useChooseToken(params)
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.global_select_network })} />
      <Page.Body>
        <ListView
          data={aggregateTokenListMap[params.aggregateToken.$key]?.tokens}
          keyExtractor={({ $key }) => $key}
          estimatedItemSize={60}
          renderItem={({ item }) => <AggregateTokenListItem token={item} onPress={() => choose(item)} />}
          ListEmptyComponent={<EmptyToken />}
        />
      </Page.Body>
    </Page>
  )
}
