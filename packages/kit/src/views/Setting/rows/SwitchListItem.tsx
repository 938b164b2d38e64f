import type { ReactNode } from 'react'
import { SizableText, Switch, type SwitchProps, YStack } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'

type SwitchListItemProps = Pick<SwitchProps, 'value' | 'onChange'> & {
  title: string
  description: string
  /** Takes the place of the switch. */
  children?: ReactNode
}

/** A setting that is on or off, with what that means. */
export const SwitchListItem = ({ title, description, children, ...control }: SwitchListItemProps) => (
  <YStack pb="$3">
    <ListItem title={title}>{children ?? <Switch aria-label={title} {...control} />}</ListItem>
    <SizableText size="$bodyMd" color="$textSubdued" px="$5">
      {description}
    </SizableText>
  </YStack>
)
