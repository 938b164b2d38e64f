/*
 * Puts the NFT view into a scrolling page, padded at the sides, and passes the route's params on
 * unchanged. The account selector provider encloses the whole page, so what reads the active
 * account inside it finds its context.
 */
import { Page } from '@components/index'
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import type { EModalAssetDetailRoutes, ModalAssetDetailParamList } from '@shared/routes'
import { NftDetailsView } from '../nftDetails/NftDetailsView'

export default function NftDetails() {
  const { params } = useAppRoute<ModalAssetDetailParamList, EModalAssetDetailRoutes.NFTDetails>()
  return (
    <HomeAccountSelectorProviderMirror>
      <Page scrollEnabled>
        <Page.Body px="$5" pb="$5">
          <NftDetailsView params={params} />
        </Page.Body>
      </Page>
    </HomeAccountSelectorProviderMirror>
  )
}
