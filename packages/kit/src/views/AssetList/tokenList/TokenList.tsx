/*
 * Shows one of two lists from the home page's state, small balances or risky tokens, with a search
 * over it. The list param picks the title and the atom, the search narrows those tokens, and a
 * press on a row opens the token. Only the risky list has a button in the header, which leads to
 * the page where such tokens are switched.
 */
import { useIntl } from 'react-intl'
import { Button, ListView, Page } from '@components/index'
import { EmptySearch, EmptyToken } from '@kit/components/Empty'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { TokenRowView } from '@kit/components/TokenListView/TokenRowView'
import { useTokenListSearch } from '@kit/components/TokenListView/useTokenListSearch'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useOpenToken } from '@kit/hooks/useOpenToken'
import { useRiskyTokenListAtom, useSmallBalanceTokenListAtom } from '@kit/states/jotai/contexts/tokenList'
import { ETranslations } from '@shared/locale/ETranslations'
import { EModalAssetListRoutes, type ModalAssetListParamList } from '@shared/routes'
import type { AccountToken } from '@shared/types/serverToken'

type TokenListProps = ModalAssetListParamList[EModalAssetListRoutes.TokenList]

/**
 * Keyed by the values of the list param, so a further kind of list would need its title here.
 */
const titleIds = {
  smallBalance: ETranslations.wallet_small_balances,
  risk: ETranslations.wallet_risk_tokens,
}
/**
 * Stands outside the component so that the list view gets the same function at each render.
 */
const keyOf = ({ $key }: AccountToken) => $key

export function TokenList({ list, isAllNetworks, ...account }: TokenListProps) {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation<ModalAssetListParamList>()
  const openToken = useOpenToken(account)
  // Both atoms are read whichever list is shown, since hooks can't be called under a condition.
  const [{ smallBalanceTokens }] = useSmallBalanceTokenListAtom()
  const [{ riskyTokens }] = useRiskyTokenListAtom()
  const isRisk = list === 'risk'
  // The rows come from found; searchKey only tells a search without results from a list without
  // tokens.
  const { found, searchKey, headerSearchBarOptions } = useTokenListSearch({
    tokens: isRisk ? riskyTokens : smallBalanceTokens,
  })
  // deriveType comes after the spread, so 'default' would also replace one that the account's
  // params bring along.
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
        headerSearchBarOptions={headerSearchBarOptions}
      />
      <Page.Body>
        <ListView
          flex={1}
          data={found}
          keyExtractor={keyOf}
          estimatedItemSize={60}
          keyboardShouldPersistTaps="handled"
          renderItem={({ item }) => (
            <ListItem role="button" $xs={{ flexWrap: 'wrap' }} onPress={() => openToken(item)}>
              <TokenRowView token={item} isAllNetworks={isAllNetworks} showNetworkIcon hideValue />
            </ListItem>
          )}
          ListEmptyComponent={searchKey ? <EmptySearch /> : <EmptyToken />}
        />
      </Page.Body>
    </Page>
  )
}
