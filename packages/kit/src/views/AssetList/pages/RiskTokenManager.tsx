import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeTokenListProviderMirrorWrapper } from '@kit/states/jotai/contexts/tokenList'
import type { EModalAssetListRoutes, ModalAssetListParamList } from '@shared/routes'
import { RiskTokens } from '../riskTokens/RiskTokens'

/** The user judges for themselves which of the suspicious tokens the home page shows. */
export default function RiskTokenManager() {
  const { params } = useAppRoute<ModalAssetListParamList, EModalAssetListRoutes.RiskTokenManager>()
  return (
    <HomeTokenListProviderMirrorWrapper accountId={params.accountId}>
      <RiskTokens {...params} />
    </HomeTokenListProviderMirrorWrapper>
  )
}
