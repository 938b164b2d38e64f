import type { ReactNode } from 'react'
import { Accordion, Icon, listItemPressStyle, Stack } from '@components/index'
import { ListItem } from '../ListItem/ListItem'

type FoldTriggerProps = {
  avatar: ReactNode
  title: string
  /** Tells what is chosen beneath, also while that is folded. */
  subtitle: string
}

/** Unfolds what belongs to a list's row. A switch for all of it stands beside. */
export const FoldTrigger = ({ avatar, title, subtitle }: FoldTriggerProps) => (
  <Accordion.Trigger
    flex={1}
    minWidth={0}
    minHeight={60}
    justifyContent="flex-start"
    gap="$3"
    px="$3"
    py="$2"
    {...listItemPressStyle}
    borderRadius="$3"
  >
    {({ open }) => (
      <>
        {avatar}
        <ListItem.Text
          flex={1}
          primary={title}
          primaryTextProps={{ userSelect: 'none', numberOfLines: 3, maxWidth: '100%' }}
          secondary={subtitle}
          secondaryTextProps={{ userSelect: 'none', fontVariant: 'tabular-nums' }}
        />
        <Stack animation="quick" transform={open ? 'rotate(180deg)' : 'none'}>
          <Icon name="ChevronDownSmallOutline" size="$5" color="$iconSubdued" />
        </Stack>
      </>
    )}
  </Accordion.Trigger>
)
