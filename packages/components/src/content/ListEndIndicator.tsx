import { Stack, XStack } from '../primitives/stacks'

const Line = () => <Stack flex={1} maxWidth={80} height={1} bg="$neutral5" />

/** Says that a list ends here, and hasn't just stopped loading. */
export const ListEndIndicator = () => (
  <XStack alignItems="center" justifyContent="center" py="$4" gap="$2">
    <Line />
    <Stack width={4} height={4} borderRadius="$full" bg="$neutral5" />
    <Line />
  </XStack>
)
