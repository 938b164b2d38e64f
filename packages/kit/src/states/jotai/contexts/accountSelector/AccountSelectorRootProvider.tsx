import { memo } from 'react'
import { useJotaiContextRootStore } from '../../useJotaiContextRootStore'
import { AccountSelectorEffects } from './AccountSelectorEffects'
import { AccountSelectorStorageInit } from './AccountSelectorStorageInit'
import { AccountSelectorJotaiProvider, type AccountSelectorSceneInfo } from './atoms'
import { useAccountSelectorStoreData } from './useAccountSelectorStoreData'

type AccountSelectorRootProviderProps = AccountSelectorSceneInfo & {
  /** The slots in use, joined by commas. */
  enabledNumStr: string
}

/** Owns the store of a scene, and keeps it in step with what is stored. */
export const AccountSelectorRootProvider = memo(function AccountSelectorRootProvider(
  props: AccountSelectorRootProviderProps,
) {
  const { data, config, enabledNum } = useAccountSelectorStoreData(props)
  return (
    <AccountSelectorJotaiProvider store={useJotaiContextRootStore(data)} config={config}>
      <AccountSelectorStorageInit />
      {enabledNum.map((num) => (
        <AccountSelectorEffects key={num} num={num} />
      ))}
    </AccountSelectorJotaiProvider>
  )
})
