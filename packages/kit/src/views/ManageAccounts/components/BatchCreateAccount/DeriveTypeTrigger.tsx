import { Icon, listItemPressStyle, Stack, type StackProps } from '@components/index'

type DeriveTypeTriggerProps = Pick<StackProps, 'onPress'> & {
  /** The address type in use. */
  label?: string
}

/** Opens the list of address types of the previewed accounts. */
export const DeriveTypeTrigger = ({ label, onPress }: DeriveTypeTriggerProps) => (
  <Stack
    role="button"
    aria-haspopup="dialog"
    aria-label={label}
    width={50}
    height={50}
    alignItems="center"
    justifyContent="center"
    borderRadius="$full"
    userSelect="none"
    {...listItemPressStyle}
    onPress={onPress}
  >
    <Icon name="BranchesOutline" color="$iconSubdued" />
  </Stack>
)
