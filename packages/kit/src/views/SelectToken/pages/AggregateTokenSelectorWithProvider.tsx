/*
 * Reads the route params and hands them whole to AggregateTokenSelector, inside the providers for
 * the account they name, as the selector reads the token list state while it renders.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { AssetSelectorParamList, EAssetSelectorRoutes } from '@shared/routes'
import { AggregateTokenSelector } from '../AggregateTokenSelector'
import { TokenSelectorProviders } from '../TokenSelectorProviders'

export default function AggregateTokenSelectorWithProvider() {
  const { params } = useAppRoute<AssetSelectorParamList, EAssetSelectorRoutes.AggregateTokenSelector>()
  return (
    <TokenSelectorProviders accountId={params.accountId}>
      <AggregateTokenSelector {...params} />
    </TokenSelectorProviders>
  )
}
