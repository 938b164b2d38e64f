/*
 * Opens TokenList with the route's params inside two providers. The outer one mirrors the home
 * token list for the account in the params, and TokenList reads its tokens from those atoms; the
 * inner one serves the token views in the rows.
 */
import { TokenListViewProvider } from '@kit/components/TokenListView/TokenListViewProvider'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeTokenListProviderMirrorWrapper } from '@kit/states/jotai/contexts/tokenList'
import type { EModalAssetListRoutes, ModalAssetListParamList } from '@shared/routes'
import { TokenList } from '../tokenList/TokenList'

/** The tokens that stand behind those of the home page. */
export default function TokenListWithProvider() {
  const { params } = useAppRoute<ModalAssetListParamList, EModalAssetListRoutes.TokenList>()
  return (
    <HomeTokenListProviderMirrorWrapper accountId={params.accountId}>
      <TokenListViewProvider>
        <TokenList {...params} />
      </TokenListViewProvider>
    </HomeTokenListProviderMirrorWrapper>
  )
}
