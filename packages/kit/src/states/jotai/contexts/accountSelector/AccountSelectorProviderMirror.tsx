import { useEffect, type ReactNode } from 'react'
import { stableStringify } from '@shared/helpers/stableStringify'
import { JotaiContextStoreMirrorTracker } from '../../JotaiContextStoreMirrorTracker'
import { useJotaiContextStore } from '../../useJotaiContextStore'
import {
  AccountSelectorJotaiProvider,
  accountSelectorAvailableNetworksAtom,
  type AccountSelectorAvailableNetworks,
  type AccountSelectorSceneInfo,
} from './atoms'
import { useAccountSelectorStoreData } from './useAccountSelectorStoreData'

type AccountSelectorProviderMirrorProps = {
  config: AccountSelectorSceneInfo
  /** The slots that its children use. */
  enabledNum: number[]
  /** By slot: the only networks that it may be on. This holds for the whole scene. */
  availableNetworksMap?: Record<number, AccountSelectorAvailableNetworks>
  children?: ReactNode
}

/** Gives its children what is chosen in a scene. All mirrors of a scene share one choice. */
export function AccountSelectorProviderMirror({
  config: scene,
  enabledNum,
  availableNetworksMap,
  children,
}: AccountSelectorProviderMirrorProps) {
  const { data, config } = useAccountSelectorStoreData({ ...scene, enabledNumStr: enabledNum.join(',') })
  const store = useJotaiContextStore(data)
  const networksText = stableStringify(availableNetworksMap)

  useEffect(() => {
    if (!networksText) return
    const networks: NonNullable<typeof availableNetworksMap> = JSON.parse(networksText)
    store.set(accountSelectorAvailableNetworksAtom(), (known) => ({ ...known, ...networks }))
  }, [store, networksText])

  return (
    <>
      <JotaiContextStoreMirrorTracker {...data} />
      <AccountSelectorJotaiProvider store={store} config={config}>
        {children}
      </AccountSelectorJotaiProvider>
    </>
  )
}
