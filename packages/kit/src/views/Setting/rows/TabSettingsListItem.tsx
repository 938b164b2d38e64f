import { SizableText } from '@components/index'
import { ListItem, type ListItemProps } from '@kit/components/ListItem/ListItem'

type TabSettingsListItemProps = ListItemProps & {
  /** What is chosen now. */
  value?: string
}

export const TabSettingsListItem = ({ value, children, ...props }: TabSettingsListItemProps) => (
  <ListItem role={props.onPress && 'button'} {...props}>
    {value && (
      <SizableText size="$bodyLg" color="$textSubdued" userSelect="none">
        {value}
      </SizableText>
    )}
    {children}
  </ListItem>
)
