import {
  Divider,
  Icon,
  IconButton,
  Stack,
  type DividerProps,
  type IconButtonProps,
  type IconProps,
} from '@components/index'

export const ListItemDrillIn = (props: IconProps) => (
  // Where room is short, it is the text's.
  <Stack flexShrink={0} mr="$-0.5" $xs={{ display: 'none' }}>
    <Icon name="ChevronRightSmallOutline" size="$5" color="$iconSubdued" {...props} />
  </Stack>
)

export const ListItemCheckMark = (props: IconProps) => (
  <Icon name="CheckRadioSolid" size="$6" color="$iconActive" flexShrink={0} {...props} />
)

export const ListItemIconButton = (props: IconButtonProps) => (
  <IconButton variant="tertiary" size="small" flexShrink={0} mr="$-1.5" {...props} />
)

export const ListItemSeparator = (props: DividerProps) => <Divider mx="$5" {...props} />
