/*
 * Picks the editable or the plain network list. Both get the same account number, network ids and
 * press handler. Only the editable one gets the ways to the custom network page, and a network
 * added there goes to `switchNetwork`, just like a pressed one.
 */
import type { ChainSelectorParamList, EChainSelectorPages } from '@shared/routes'
import { EditableAccountChainSelector } from './EditableAccountChainSelector'
import { NotEditableAccountChainSelector } from './NotEditableAccountChainSelector'
import { useCustomNetworkPages } from './useCustomNetworkPages'
import { useSwitchNetwork } from './useSwitchNetwork'

export type AccountChainSelectorProps = ChainSelectorParamList[EChainSelectorPages.AccountChainSelector]

export function AccountChainSelector({ editable, ...props }: AccountChainSelectorProps) {
  const { num, networkIds } = props
  const switchNetwork = useSwitchNetwork(props)
  const customNetworkPages = useCustomNetworkPages({ onAdded: switchNetwork })
  const list = { num, networkIds, onPressItem: switchNetwork }
  return editable ? (
    <EditableAccountChainSelector {...list} {...customNetworkPages} />
  ) : (
    <NotEditableAccountChainSelector {...list} />
  )
}
