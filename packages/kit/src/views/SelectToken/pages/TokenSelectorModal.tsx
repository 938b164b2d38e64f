/*
 * Makes a route of TokenSelector: the route params become its props unchanged, and their accountId
 * also goes to the providers around it.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import type { AssetSelectorParamList, EAssetSelectorRoutes } from '@shared/routes'
import { TokenSelector } from '../TokenSelector'
import { TokenSelectorProviders } from '../TokenSelectorProviders'

export default function TokenSelectorModal() {
  const { params } = useAppRoute<AssetSelectorParamList, EAssetSelectorRoutes.TokenSelector>()
  return (
    <TokenSelectorProviders accountId={params.accountId}>
      <TokenSelector {...params} />
    </TokenSelectorProviders>
  )
}
