import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { BaseDevSettingsSection } from './BaseDevSettingsSection'

/** What needs an account works with that of the home page. */
export const DevSettingsSection = () => (
  <HomeAccountSelectorProviderMirror>
    <BaseDevSettingsSection />
  </HomeAccountSelectorProviderMirror>
)
