import { Stack, XStack } from '../primitives/stacks'

/** The handle at the top of a sheet that can be dragged. */
export const SheetGrabber = () => (
  <XStack position="absolute" top={0} zIndex={1} width="100%" py="$1" justifyContent="center">
    <Stack width="$9" height="$1" bg="$neutral5" borderRadius="$full" />
  </XStack>
)
