import { useMemo, useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, ListView, Page } from '@components/index'
import { EmptySearch, EmptyToken } from '@kit/components/Empty'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { TokenRowView } from '@kit/components/TokenListView/TokenRowView'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import {
  useAggregateTokensListMapAtom,
  useRiskyTokenListAtom,
  useSmallBalanceTokenListAtom,
} from '@kit/states/jotai/contexts/tokenList'
import { useOpenToken } from '@kit/views/Home/tokens/useOpenToken'
import { ENABLE_SEARCH_TOKEN_LIST_MIN_LENGTH } from '@shared/constants/search'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalAssetListRoutes, type ModalAssetListParamList } from '@shared/routes'
import { getFilteredTokenBySearchKey } from '@shared/tokens/getFilteredTokenBySearchKey'
import type { AccountToken } from '@shared/types/serverToken'

type TokenListProps = ModalAssetListParamList[EModalAssetListRoutes.TokenList]

const titleIds = {
  smallBalance: ETranslations.wallet_small_balances,
  risk: ETranslations.wallet_risk_tokens,
}
const keyOf = ({ $key }: AccountToken) => $key

export function TokenList({ list, isAllNetworks, ...account }: TokenListProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalAssetListParamList>()
  const openToken = useOpenToken(account)
  const [searchKey, setSearchKey] = useState('')
  const [{ smallBalanceTokens }] = useSmallBalanceTokenListAtom()
  const [{ riskyTokens }] = useRiskyTokenListAtom()
  const [aggregateTokenListMap] = useAggregateTokensListMapAtom()
  const isRisk = list === 'risk'
  const tokens = isRisk ? riskyTokens : smallBalanceTokens
  const found = useMemo(
    () => getFilteredTokenBySearchKey({ tokens, searchKey, aggregateTokenListMap }),
    [tokens, searchKey, aggregateTokenListMap],
  )
  const manage = () =>
    navigation.push(EModalAssetListRoutes.RiskTokenManager, { ...account, deriveType: 'default' })
  return (
    <Page>
      <Page.Header
        title={formatMessage({ id: titleIds[list] })}
        headerRight={() =>
          isRisk && (
            <Button size="small" variant="tertiary" onPress={manage}>
              {formatMessage({ id: ETranslations.global_manage })}
            </Button>
          )
        }
        headerSearchBarOptions={
          tokens.length < ENABLE_SEARCH_TOKEN_LIST_MIN_LENGTH
            ? undefined
            : {
                placeholder: formatMessage({ id: ETranslations.global_search_tokens }),
                searchBarInputValue: searchKey,
                onSearchTextChange: setSearchKey,
              }
        }
      />
      <Page.Body>
        <ListView
          flex={1}
          data={found}
          keyExtractor={keyOf}
          estimatedItemSize={60}
          keyboardShouldPersistTaps="handled"
          renderItem={({ item }) => (
            <ListItem role="button" onPress={() => openToken(item)}>
              <TokenRowView token={item} isAllNetworks={isAllNetworks} showNetworkIcon hideValue />
            </ListItem>
          )}
          ListEmptyComponent={searchKey ? <EmptySearch /> : <EmptyToken />}
        />
      </Page.Body>
    </Page>
  )
}
