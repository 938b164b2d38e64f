import { createContext } from 'react'
import type { ReactNode } from 'react'

export type OptionRecord = {
  id: string
  amount: string
  fiatValue?: string
  /** It can be seen, and not be chosen yet. */
  isPending: boolean
  /** In milliseconds; when it can. */
  endTime?: number
}

/** One more line of each option. */
export type ExtraFieldDefinition = { name: string; renderItem: (info: { item: OptionRecord }) => ReactNode }

export const OptionListContext = createContext<{ activeId: string; extraFields: ExtraFieldDefinition[] }>({
  activeId: '',
  extraFields: [],
})
