import { createContext, use, type RefObject } from 'react'
import type { View } from 'react-native'
import type { SelectItem, SelectProps } from './selectTypes'

export type SelectRow = Omit<SelectItem<unknown>, 'value'> & {
  key: string
  testID: string
  isChosen: boolean
  choose: () => void
}

export type SelectRowGroup = { title?: string; rows: readonly SelectRow[] }

type SelectContextValue = Pick<
  SelectProps<unknown>,
  'title' | 'placement' | 'offset' | 'sheetProps' | 'floatingPanelProps' | 'placeholder' | 'disabled'
> & {
  isOpen: boolean
  changeOpenStatus: (isOpen: boolean) => void
  /** Of the chosen item; empty without one. */
  label: string
  /** Only an open select needs its rows. */
  listGroups: () => readonly SelectRowGroup[]
  /** A long list doesn't take the height of what it holds. */
  isLong: boolean
  anchor: RefObject<View | null>
}

export const SelectContext = createContext<SelectContextValue | undefined>(undefined)

export function useSelect(): SelectContextValue {
  const select = use(SelectContext)
  if (!select) throw new Error('This part of a select needs a Select.Frame above')
  return select
}
