import { AccountSelectorProviderMirror } from '@kit/components/AccountSelector'
import { ProviderJotaiContextAccountOverview } from '@kit/states/jotai/contexts/accountOverview'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { HomePageView } from '../HomePageView'
import { UrlAccountAutoCreate } from './UrlAccountAutoCreate'

const sceneName = EAccountSelectorSceneName.homeUrlAccount
const slots = [0]
const scene = { sceneName, sceneUrl: '' }

/** The home page of an address that came in a link. What the user has chosen for the home page itself stays. */
export const UrlAccountPage = () => (
  <ProviderJotaiContextAccountOverview>
    <AccountSelectorProviderMirror enabledNum={slots} config={scene}>
      <UrlAccountAutoCreate>
        <HomePageView sceneName={sceneName} />
      </UrlAccountAutoCreate>
    </AccountSelectorProviderMirror>
  </ProviderJotaiContextAccountOverview>
)
