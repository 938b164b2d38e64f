/*
 * Lays children out in a row or a column with a separator between neighbours, and hands a disabled
 * flag down through context. One factory builds the variants, which differ in direction alone.
 * Only children wrapped in the group's `Item` read the flag; those put in directly stay as they
 * are.
 */
import {
  Children,
  createContext,
  Fragment,
  isValidElement,
  use,
  type ReactElement,
  type ReactNode,
} from 'react'
import type { StackProps } from './createStack'
import { Stack } from './stacks'

const DisabledContext = createContext(false)

export type GroupProps = StackProps & {
  /** Drawn between the items. */
  separator?: ReactElement
}

/** While the group is disabled, its items can be neither pressed nor focused. */
function GroupItem({ children }: { children: ReactNode }) {
  const disabled = use(DisabledContext)
  return disabled ? (
    <Stack inert opacity={0.5}>
      {children}
    </Stack>
  ) : (
    children
  )
}

function createGroup(flexDirection: 'row' | 'column') {
  function Group({ separator, disabled = false, children, ...props }: GroupProps) {
    // Flattened first, because `toArray` drops null, undefined and booleans: a child left out by a
    // condition then brings no separator with it. It also gives each element a key.
    const items = Children.toArray(children)
    return (
      <DisabledContext value={disabled}>
        <Stack flexDirection={flexDirection} overflow="hidden" {...props}>
          {items.map((item, at) => (
            <Fragment key={isValidElement(item) ? item.key : at}>
              {at > 0 && separator}
              {item}
            </Fragment>
          ))}
        </Stack>
      </DisabledContext>
    )
  }
  Group.Item = GroupItem
  return Group
}

export const XGroup = createGroup('row')
export const YGroup = createGroup('column')
export const Group = createGroup('column')
