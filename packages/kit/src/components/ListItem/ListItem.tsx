import type { ReactElement, ReactNode } from 'react'
import {
  Icon,
  listItemPressStyle,
  Spinner,
  withStaticProperties,
  XStack,
  type IconName,
  type IconProps,
  type SizableTextProps,
  type StackProps,
  type TextMatch,
} from '@components/index'
import { ListItemAvatar, type ListItemAvatarProps } from './ListItemAvatar'
import { ListItemCheckMark, ListItemDrillIn, ListItemIconButton, ListItemSeparator } from './ListItemParts'
import { ListItemText, type ListItemTextProps } from './ListItemText'
import { renderWithFallback, type CustomPart } from './renderWithFallback'

export type ListItemProps = Omit<StackProps, 'children' | 'title'> & {
  title?: string | ReactElement
  subtitle?: string | ReactElement
  titleProps?: SizableTextProps
  subtitleProps?: SizableTextProps
  /** Where a search has hit the title. */
  titleMatch?: TextMatch
  subTitleMatch?: TextMatch
  avatarProps?: ListItemAvatarProps
  renderAvatar?: CustomPart<ListItemAvatarProps>
  icon?: IconName
  iconProps?: IconProps
  renderIcon?: CustomPart<IconProps>
  renderItemText?: CustomPart<ListItemTextProps>
  /** A chevron at the end: the row leads on. */
  drillIn?: boolean
  isLoading?: boolean
  checkMark?: boolean
  childrenBefore?: ReactNode
  /** Stand behind the text. */
  children?: ReactNode
}

type TextPart = Pick<
  ListItemProps,
  | 'title'
  | 'subtitle'
  | 'titleProps'
  | 'subtitleProps'
  | 'titleMatch'
  | 'subTitleMatch'
  | 'onPress'
  | 'testID'
>

function getTextProps({
  title,
  subtitle,
  onPress,
  testID = '',
  ...text
}: TextPart): ListItemTextProps | undefined {
  if (!title && !subtitle) return undefined
  const selection: SizableTextProps = onPress ? { userSelect: 'none' } : {}
  return {
    flex: 1,
    $xs: { minWidth: '$16' },
    primary: title,
    secondary: subtitle,
    primaryMatch: text.titleMatch,
    secondaryMatch: text.subTitleMatch,
    primaryTextProps: { ...selection, testID: `select-item-${testID}`, ...text.titleProps },
    secondaryTextProps: { ...selection, testID: `select-item-subtitle-${testID}`, ...text.subtitleProps },
  }
}

function ListItemRow(props: ListItemProps) {
  const { title, subtitle, titleProps, subtitleProps, titleMatch, subTitleMatch, ...parts } = props
  const { avatarProps, renderAvatar, icon, iconProps, renderIcon, renderItemText, ...ends } = parts
  const { childrenBefore, children, drillIn, isLoading, checkMark, ...settings } = ends
  const { onPress, disabled, testID } = settings
  const text = { title, subtitle, titleProps, subtitleProps, titleMatch, subTitleMatch, onPress, testID }
  return (
    <XStack
      // Controls inside of a button can't be reached by a screen reader.
      role={onPress && !children ? 'button' : undefined}
      alignItems="center"
      gap="$3"
      minHeight={48}
      mx="$2"
      px="$3"
      py="$2"
      borderRadius="$3"
      opacity={disabled ? 0.5 : undefined}
      // Beside what follows it, the text would have room for a letter a line.
      $xs={{ flexWrap: 'wrap', justifyContent: 'flex-end' }}
      {...(onPress && !disabled && listItemPressStyle)}
      {...settings}
    >
      {childrenBefore}
      {renderWithFallback(ListItemAvatar, avatarProps, renderAvatar)}
      {renderWithFallback(
        Icon,
        icon && { name: icon, color: '$iconSubdued', flexShrink: 0, ...iconProps },
        renderIcon,
      )}
      {renderWithFallback(ListItemText, getTextProps(text), renderItemText)}
      {children}
      {drillIn && !isLoading && <ListItemDrillIn />}
      {isLoading && <Spinner />}
      {checkMark && <ListItemCheckMark ml="$-1" />}
    </XStack>
  )
}

/** The row that most lists are made of. */
export const ListItem = withStaticProperties(ListItemRow, {
  Text: ListItemText,
  DrillIn: ListItemDrillIn,
  CheckMark: ListItemCheckMark,
  IconButton: ListItemIconButton,
  Separator: ListItemSeparator,
})
