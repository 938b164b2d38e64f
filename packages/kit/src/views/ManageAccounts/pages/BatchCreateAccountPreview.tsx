/*
 * Takes the wallet, network, start and count from the route and hands them to the preview page
 * inside the home account selector's provider, so the page can read that context. Only walletId
 * keeps its name; the other three become the page's defaults.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import type { AccountManagerStacksParamList, EAccountManagerStacksRoutes } from '@shared/routes'
import { BatchCreateAccountPreviewPage } from '../components/BatchCreateAccount/BatchCreateAccountPreviewPage'

type Route = EAccountManagerStacksRoutes.BatchCreateAccountPreview

/** Manages the accounts of one wallet. */
export default function BatchCreateAccountPreview() {
  const { walletId, networkId, from, count } = useAppRoute<AccountManagerStacksParamList, Route>().params
  return (
    <HomeAccountSelectorProviderMirror>
      <BatchCreateAccountPreviewPage
        walletId={walletId}
        defaultNetworkId={networkId}
        defaultFrom={from}
        defaultCount={count}
      />
    </HomeAccountSelectorProviderMirror>
  )
}
