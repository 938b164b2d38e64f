/*
 * Wraps the key export page in a mirror of the home scene's account selector and passes the
 * route's params on.
 */
import { useAppRoute } from '@kit/hooks/useAppRoute'
import { AccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import type { AccountManagerStacksParamList, EAccountManagerStacksRoutes } from '@shared/routes'
import { ExportPrivateKeysPage } from '../components/exportKeys/ExportPrivateKeysPage'

/** Begins with the network of the home page. */
export default function ExportPrivateKeys() {
  const { params } = useAppRoute<
    AccountManagerStacksParamList,
    EAccountManagerStacksRoutes.ExportPrivateKeysPage
  >()
  // The params are spread, so a field added to the route reaches the page as a prop of the same
  // name.
  return (
    <AccountSelectorProviderMirror config={{ sceneName: EAccountSelectorSceneName.home }} enabledNum={[0]}>
      <ExportPrivateKeysPage {...params} />
    </AccountSelectorProviderMirror>
  )
}
