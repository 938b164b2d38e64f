/*
 * Wraps the home view and the daily notification registration in one account overview provider, so
 * both can reach the same state, and gives the view the home scene.
 */
import { ProviderJotaiContextAccountOverview } from '@kit/states/jotai/contexts/accountOverview'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { HomePageView } from '../HomePageView'
import { NotificationRegisterDaily } from '../NotificationRegisterDaily'

export default function HomePageContainer() {
  return (
    <ProviderJotaiContextAccountOverview>
      <HomePageView sceneName={EAccountSelectorSceneName.home} />
      <NotificationRegisterDaily />
    </ProviderJotaiContextAccountOverview>
  )
}
