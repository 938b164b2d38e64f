/*
 * Renders TokenManager with the route's params inside the mirror of the home token list for that
 * account. The manager reads the listed tokens from its atoms, so it has to stand within it.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeTokenListProviderMirrorWrapper } from '@kit/states/jotai/contexts/tokenList'
import type { EModalAssetListRoutes, ModalAssetListParamList } from '@shared/routes'
import { TokenManager } from '../tokenManager/TokenManager'

/** The user decides which tokens the home page lists. */
export default function TokenManagerModalContainer() {
  const { params } = useAppRoute<ModalAssetListParamList, EModalAssetListRoutes.TokenManagerModal>()
  return (
    <HomeTokenListProviderMirrorWrapper accountId={params.accountId}>
      <TokenManager {...params} />
    </HomeTokenListProviderMirrorWrapper>
  )
}
