/*
 * Shows one list with two kinds of rows for a single aggregate token: first its members from the
 * shared token list state, then, if the opener passed onSelectUnheld, whatever listUnheldTokens
 * returns. Each row carries its own press handler, so a held token goes to onSelect and an unheld
 * one to onSelectUnheld. The held rows are there at once, and the others join them when the
 * promise resolves.
 */
import { useIntl } from 'react-intl'
import { ListView, Page } from '@components/index'
import { EmptyToken } from '@kit/components/Empty'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import { useAggregateTokensListMapAtom } from '@kit/states/jotai/contexts/tokenList'
import { listUnheldTokens } from '@kit/utils/listUnheldTokens'
import { ETranslations } from '@shared/locale/ETranslations'
import type { AggregateTokenSelectorParams } from '@shared/routes'
import { AggregateTokenListItem } from './AggregateTokenListItem'
import { useChooseToken } from './useChooseToken'

/** Asks on which network an asset is meant. */
export function AggregateTokenSelector(params: AggregateTokenSelectorParams) {
  const { accountId, aggregateToken, closeAfterSelect, onSelectUnheld } = params
  const { formatMessage } = useIntl()
  const [aggregateTokenListMap] = useAggregateTokensListMapAtom()
  // Stays undefined if the map has no entry for this key. The empty fallback is applied at each
  // use instead, because a new array here on each render would be a changed dependency for the
  // promise below.
  const held = aggregateTokenListMap[aggregateToken.$key]?.tokens
  const choose = useChooseToken(params)
  const chooseUnheld = useChooseToken({ onSelect: onSelectUnheld, closeAfterSelect })
  const offersAll = onSelectUnheld !== undefined
  const { result: unheld } = usePromiseResult(
    async () => (offersAll ? listUnheldTokens({ accountId, aggregateToken, held: held ?? [] }) : []),
    [offersAll, accountId, aggregateToken, held],
    { initResult: [] },
  )
  const rows = [
    ...(held ?? []).map((token) => ({ token, isHeld: true, onPress: () => choose(token) })),
    ...unheld.map((token) => ({ token, isHeld: false, onPress: () => chooseUnheld(token) })),
  ]
  return (
    <Page>
      <Page.Header title={formatMessage({ id: ETranslations.global_select_network })} />
      <Page.Body>
        <ListView
          data={rows}
          keyExtractor={({ token }) => `${token.$key} ${token.address}`}
          estimatedItemSize={60}
          renderItem={({ item }) => <AggregateTokenListItem {...item} />}
          ListEmptyComponent={<EmptyToken />}
        />
      </Page.Body>
    </Page>
  )
}
