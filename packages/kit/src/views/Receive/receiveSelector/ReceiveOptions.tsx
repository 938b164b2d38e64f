/*
 * Draws the bordered row with a round icon that the ways to receive share. Props are spread after
 * the defaults, so a caller can replace them, as ExchangeOption does with drillIn set to false.
 */
import { Icon, Stack, type IconName } from '@components/index'
import { ListItem, type ListItemProps } from '@kit/components/ListItem/ListItem'

export const OptionIcon = ({ icon }: { icon: IconName }) => (
  <Stack
    width="$10"
    height="$10"
    alignItems="center"
    justifyContent="center"
    borderRadius="$full"
    bg="$bgStrong"
  >
    <Icon name={icon} size="$5" color="$iconActive" />
  </Stack>
)

/** One way to receive. */
export const ReceiveOptions = ({ icon, ...props }: ListItemProps & { icon: IconName }) => (
  <ListItem
    mx="$5"
    px="$4"
    py="$4"
    borderWidth={1}
    borderColor="$borderSubdued"
    borderRadius="$4"
    renderAvatar={<OptionIcon icon={icon} />}
    $xs={{ mx: '$3', px: '$2', gap: '$2' }}
    drillIn
    {...props}
  />
)
