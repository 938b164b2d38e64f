import { Icon, Stack } from '@components/index'

/** The app's mark on a disc with a soft rim. */
export const LockLogo = () => (
  <Stack p="$2" borderRadius="$full" bg="$bgSuccess">
    <Stack p="$3" borderRadius="$full" bg="$bgPrimary">
      <Icon name="KelvraMarkIllus" size="$8" color="$textOnColor" />
    </Stack>
  </Stack>
)
