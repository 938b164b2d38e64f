/*
 * Shows the page for exporting private keys inside the home account selector's provider.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import type { AccountManagerStacksParamList, EAccountManagerStacksRoutes } from '@shared/routes'
import { ExportPrivateKeysPage } from '../components/exportKeys/ExportPrivateKeysPage'

/** Begins with the network of the home page. */
export default function ExportPrivateKeys() {
  const { params } = useAppRoute<
    AccountManagerStacksParamList,
    EAccountManagerStacksRoutes.ExportPrivateKeysPage
  >()
  // The route's parameters are spread, so each becomes a prop of the same name, and a parameter
  // added to the route's type must also suit the page's props.
  return (
    <HomeAccountSelectorProviderMirror>
      <ExportPrivateKeysPage {...params} />
    </HomeAccountSelectorProviderMirror>
  )
}
