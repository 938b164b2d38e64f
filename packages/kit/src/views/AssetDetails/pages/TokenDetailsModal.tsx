import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeTokenListProviderMirrorWrapper } from '@kit/states/jotai/contexts/tokenList'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { EModalAssetDetailRoutes, ModalAssetDetailParamList } from '@shared/routes'
import { TokenDetailsView } from '../tokenDetails/TokenDetailsView'

const home = { sceneName: EAccountSelectorSceneName.home }
const slots = [0]

/** What an account has of one token, and what it did with it. */
export default function TokenDetailsModal() {
  const { params } = useAppRoute<ModalAssetDetailParamList, EModalAssetDetailRoutes.TokenDetails>()
  return (
    <AccountSelectorProviderMirror config={home} enabledNum={slots}>
      <HomeTokenListProviderMirrorWrapper accountId={params.accountId}>
        <TokenDetailsView params={params} />
      </HomeTokenListProviderMirrorWrapper>
    </AccountSelectorProviderMirror>
  )
}
