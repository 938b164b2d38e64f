/*
 * Wraps the token view in two contexts: the account selector outside, and inside it the token
 * list, tied to the account in the route. TokenActions, further down, reads the active account.
 * There is no Page here because TokenDetailsView draws its own.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { HomeTokenListProviderMirrorWrapper } from '@kit/states/jotai/contexts/tokenList'
import type { EModalAssetDetailRoutes, ModalAssetDetailParamList } from '@shared/routes'
import { TokenDetailsView } from '../tokenDetails/TokenDetailsView'

/** What an account has of one token, and what it did with it. */
export default function TokenDetailsModal() {
  const { params } = useAppRoute<ModalAssetDetailParamList, EModalAssetDetailRoutes.TokenDetails>()
  return (
    <HomeAccountSelectorProviderMirror>
      <HomeTokenListProviderMirrorWrapper accountId={params.accountId}>
        <TokenDetailsView params={params} />
      </HomeTokenListProviderMirrorWrapper>
    </HomeAccountSelectorProviderMirror>
  )
}
