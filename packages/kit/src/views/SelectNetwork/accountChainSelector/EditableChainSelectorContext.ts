import { createContext, use } from 'react'
import type { ServerNetwork } from '@shared/types/serverNetwork'

type EditableChainSelectorContextValue = {
  /** Has the check mark. */
  networkId?: string
  isEditing: boolean
  /** What the account is worth, by network id. */
  networkValues: Readonly<Record<string, string>>
  /** Where there is more without a price. */
  partNetworkIds: readonly string[]
  currency?: string
  onPressItem?: (network: ServerNetwork) => unknown
  onEditCustomNetwork?: (network: ServerNetwork) => unknown
}

/** What the rows need beside their networks. */
export const EditableChainSelectorContext = createContext<EditableChainSelectorContextValue>({
  isEditing: false,
  networkValues: {},
  partNetworkIds: [],
})

export const useEditableChainSelectorContext = () => use(EditableChainSelectorContext)
