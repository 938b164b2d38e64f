import { EJotaiContextStoreNames } from '@background/states/atoms'
import { ProviderJotaiContextHyperliquid } from '@kit/states/jotai/contexts/perps'
import { createContextStoreProviders } from '@kit/states/jotai/createContextStoreProviders'
import { PerpsGlobalEffects } from './effects/PerpsGlobalEffects'

/** What the pages for perpetuals share. It is kept up to date beside them: a tab in the background stands still. */
export const { ProviderMirror: PerpsProviderMirror } = createContextStoreProviders({
  storeName: EJotaiContextStoreNames.perps,
  Provider: ProviderJotaiContextHyperliquid,
  Effects: PerpsGlobalEffects,
})
