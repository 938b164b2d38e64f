/*
 * Lays out what an action list holds: plain items, then sections, then entries that a promise
 * brings. The owner's `onClose` is handed to all three, so that an item can close the list when
 * pressed and a look-up can close it when it fails.
 */
import { useEffect, useEffectEvent, useState, type ReactNode } from 'react'
import { Divider } from '../primitives/Divider'
import { SizableText } from '../primitives/SizableText'
import { YStack } from '../primitives/stacks'
import { ActionListItem, type ActionListItemProps } from './ActionListItem'
import { ActionListSkeletonItem } from './ActionListSkeletonItem'

type ActionListSection = { title?: string; items: readonly ActionListItemProps[] }

export type ActionListContentProps = {
  items?: readonly ActionListItemProps[]
  sections?: readonly ActionListSection[]
  /** For lists whose entries need a look-up. */
  renderItemsAsync?: (list: { handleActionListClose: () => void }) => Promise<ReactNode>
}

type AsyncItemsProps = {
  render: NonNullable<ActionListContentProps['renderItemsAsync']>
  onClose: () => void
}

function AsyncItems({ render, onClose }: AsyncItemsProps) {
  // The node is wrapped, so that a look-up that ended with `null` differs from one still under
  // way, which shows the placeholders.
  const [items, setItems] = useState<{ node: ReactNode }>()
  // As an effect event it stays out of the effect's dependencies: a new `render` function on a
  // later render doesn't start the look-up again.
  const load = useEffectEvent(async () => {
    try {
      // Without `await` a rejected promise would leave the function past the `catch`, and the list
      // would stay open.
      return await render({ handleActionListClose: onClose })
    } catch (error) {
      onClose()
      throw error
    }
  })
  useEffect(() => {
    let isMounted = true
    // An answer that comes after the list was unmounted is dropped.
    void load().then((node) => isMounted && setItems({ node }))
    return () => {
      isMounted = false
    }
  }, [])
  if (items) return items.node
  return [1, 2, 3].map((place) => <ActionListSkeletonItem key={place} />)
}

export function ActionListContent({
  items,
  sections = [],
  renderItemsAsync,
  onClose,
}: ActionListContentProps & { onClose: () => void }) {
  // Plain items become a first group without a title. With items and two sections there are three
  // groups, and a divider stands above the second and the third.
  const groups = items ? [{ items }, ...sections] : sections
  return (
    <YStack py="$2">
      {groups.map(({ title, items: actions }, at) => (
        <YStack key={at}>
          {at > 0 && <Divider mx="$5" my="$2" />}
          {title && (
            <SizableText size="$headingXs" color="$textSubdued" px="$5" py="$1.5">
              {title}
            </SizableText>
          )}
          {actions.map((item) => (
            <ActionListItem
              key={item.testID ?? item.label}
              {...item}
              onClose={() => {
                // The list closes first, then the item's own `onClose` is told.
                onClose()
                item.onClose?.()
              }}
            />
          ))}
        </YStack>
      ))}
      {renderItemsAsync && <AsyncItems render={renderItemsAsync} onClose={onClose} />}
    </YStack>
  )
}
