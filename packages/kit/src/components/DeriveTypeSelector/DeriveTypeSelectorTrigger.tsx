/*
 * Connects the address type selector to one slot of the account selector. The types, the current
 * one, the wallet and the network are all read from the slot's active account, and a choice goes
 * back to the same slot through the actions. Nothing is kept here, so the shown value changes only
 * when that state does.
 */
import { useIntl } from 'react-intl'
import {
  useAccountSelectorActions,
  useAccountSelectorStorageReadyAtom,
  useActiveAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import {
  DeriveTypeSelectorTriggerBaseView,
  type DeriveTypeSelectorTriggerBaseViewProps,
} from './DeriveTypeSelectorTriggerBaseView'
import { toDeriveTypeItems } from './toDeriveTypeItems'

type DeriveTypeSelectorTriggerProps = Pick<
  DeriveTypeSelectorTriggerBaseViewProps,
  'renderTrigger' | 'placement'
> & {
  /**
   * The slot that is read and also the one that a choice is written to.
   */
  num: number
  /** In place of the slot's own wallet. */
  focusedWalletId?: string
}

/** Changes the address type of a slot, where its network has several and its wallet can derive them. */
export function DeriveTypeSelectorTrigger({
  num,
  focusedWalletId,
  ...trigger
}: DeriveTypeSelectorTriggerProps) {
  const intl = useIntl()
  const actions = useAccountSelectorActions()
  const [isStorageReady] = useAccountSelectorStorageReadyAtom()
  const { deriveInfoItems, deriveInfo, deriveType, wallet, network } = useActiveAccount({ num }).activeAccount
  // A focused wallet only decides whether the selector appears; types and value still come from
  // the slot's active account.
  const walletId = focusedWalletId ?? wallet?.id
  // These returns have to stay below the hooks, which must run in the same order on every render.
  if (!isStorageReady || deriveInfoItems.length <= 1) return null
  if (!walletId || accountHelpers.isOthersWallet({ walletId })) return null
  const path = accountHelpers.beautifyPathTemplate({ template: deriveInfo?.template ?? '' })
  return (
    <DeriveTypeSelectorTriggerBaseView
      testID={`derive-type-selector-trigger-${path}`}
      networkId={network?.id}
      visibleOnNetworks={networkHelpers.getDefaultDeriveTypeVisibleNetworks()}
      items={toDeriveTypeItems(deriveInfoItems, intl)}
      value={deriveType}
      onChange={(chosen) => actions.current.updateSelectedAccountDeriveType({ num, deriveType: chosen })}
      {...trigger}
    />
  )
}
