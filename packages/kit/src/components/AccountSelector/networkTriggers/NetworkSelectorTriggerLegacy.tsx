/*
 * Lets a slot be put on one of the networks that the background lists, through a plain select. The
 * list is loaded on mount and is empty until it arrives. The value shown comes from the slot's
 * selection, so a choice shows up only after `updateSelectedAccountNetwork` has changed that.
 */
import { memo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { Select, SizableText } from '@components/index'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import {
  useAccountSelectorActions,
  useAccountSelectorStorageReadyAtom,
  useSelectedAccount,
} from '@kit/states/jotai/contexts/accountSelector'

async function listNetworkItems() {
  const { networks } = await backgroundApiProxy.serviceNetwork.getAllNetworks()
  return networks.map(({ id, name }) => ({ value: id, label: name }))
}

/** Puts a slot on any network, for developers. */
export const NetworkSelectorTriggerLegacy = memo(function NetworkSelectorTriggerLegacy({
  num,
}: {
  num: number
}) {
  const actions = useAccountSelectorActions()
  const [isReady] = useAccountSelectorStorageReadyAtom()
  const { networkId } = useSelectedAccount({ num }).selectedAccount
  const { result: items } = usePromiseResult(listNetworkItems, [], { initResult: [] })
  // Nothing can be chosen until the selector's storage is ready.
  if (!isReady) return null
  // An empty choice is ignored, so the slot keeps its network.
  return (
    <>
      <SizableText size="$headingXl">网络选择器 {networkId}</SizableText>
      <Select
        title="网络"
        items={items}
        value={networkId}
        onChange={(chosen) =>
          void (chosen && actions.current.updateSelectedAccountNetwork({ num, networkId: chosen }))
        }
      />
    </>
  )
})
