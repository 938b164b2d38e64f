/*
 * Loads a network's address types and its app-wide setting, and saves a new setting when the user
 * picks one. It needs no account slot: both are read through the network service, again whenever
 * the network changes.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { usePromiseResult } from '@kit/hooks/usePromiseResult'
import {
  DeriveTypeSelectorTriggerBaseView,
  type DeriveTypeSelectorTriggerBaseViewProps,
} from './DeriveTypeSelectorTriggerBaseView'

type DeriveTypeSelectorTriggerGlobalStandAloneProps = Pick<
  DeriveTypeSelectorTriggerBaseViewProps,
  'renderTrigger' | 'placement' | 'offset'
> & {
  networkId?: string
  /**
   * Called before the choice is saved. The original type is undefined if the setting hasn't loaded
   * yet.
   */
  onChange?: (choice: { type: string; originalDeriveType: string | undefined }) => void
}

const { serviceNetwork } = backgroundApiProxy

/** Sets the address type that a network has everywhere in the app. */
export function DeriveTypeSelectorTriggerGlobalStandAlone({
  networkId = '',
  onChange,
  ...trigger
}: DeriveTypeSelectorTriggerGlobalStandAloneProps) {
  const { result: items } = usePromiseResult(
    () => serviceNetwork.getDeriveInfoItemsOfNetwork({ networkId }),
    [networkId],
    { initResult: [] },
  )
  // A network without a saved type shows "default" as its value.
  const { result: deriveType, run: reload } = usePromiseResult(
    async () => (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default',
    [networkId],
  )
  return (
    <DeriveTypeSelectorTriggerBaseView
      items={items}
      value={deriveType}
      onChange={async (chosen) => {
        onChange?.({ type: chosen, originalDeriveType: deriveType })
        // The save has to finish before the reload, which could otherwise read the old type and
        // leave it displayed.
        await serviceNetwork.saveGlobalDeriveTypeForNetwork({ networkId, deriveType: chosen })
        await reload({ alwaysSetState: true })
      }}
      {...trigger}
    />
  )
}
