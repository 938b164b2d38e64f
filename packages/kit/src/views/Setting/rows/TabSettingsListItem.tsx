/*
 * The base of the settings rows: a ListItem that can also show a current value beside its title.
 * The value is taken out of the props, so ListItem itself does not receive it.
 */
import { SizableText, XStack } from '@components/index'
import { ListItem, type ListItemProps } from '@kit/components/ListItem/ListItem'

type TabSettingsListItemProps = ListItemProps & {
  /** What is chosen now. */
  value?: string
}

/** The value stands beneath a title that leaves no room beside it. */
const TitleWithValue = ({ title, titleMatch, value }: TabSettingsListItemProps) => (
  <XStack
    flex={1}
    minWidth={0}
    flexWrap="wrap"
    alignItems="center"
    justifyContent="space-between"
    columnGap="$3"
    userSelect="none"
  >
    <ListItem.Text primary={title} primaryMatch={titleMatch} />
    <SizableText size="$bodyLg" color="$textSubdued">
      {value}
    </SizableText>
  </XStack>
)

/**
 * An empty value counts as none and leaves the plain title. The props are spread last, so a
 * caller's own role or renderItemText wins.
 */
export const TabSettingsListItem = ({ value, ...props }: TabSettingsListItemProps) => (
  <ListItem
    role={props.onPress && 'button'}
    renderItemText={value ? <TitleWithValue {...props} value={value} /> : undefined}
    {...props}
  />
)
