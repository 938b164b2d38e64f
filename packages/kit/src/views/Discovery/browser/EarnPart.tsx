/*
 * Puts the account selector into the row of the part switch and the earning page beneath it, with
 * that page's own header turned off. The provider wraps the selector alone, and defaultTab is only
 * passed through.
 */
import { AccountSelectorTriggerHome } from '@kit/components/AccountSelector'
import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { EarnHomeWithProvider } from '@kit/views/Earn/EarnHome'
import { ETranslations } from '@shared/locale/ETranslations'
import { DiscoveryParts } from './DiscoveryParts'

const EarnPart = ({ defaultTab }: { defaultTab?: string }) => (
  <>
    <DiscoveryParts part={ETranslations.global_earn}>
      <HomeAccountSelectorProviderMirror>
        <AccountSelectorTriggerHome num={0} hideAddress />
      </HomeAccountSelectorProviderMirror>
    </DiscoveryParts>
    <EarnHomeWithProvider showHeader={false} defaultTab={defaultTab} />
  </>
)
export default EarnPart
