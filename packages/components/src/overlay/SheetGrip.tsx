import { Stack } from '../primitives/stacks'

/** Shows that a sheet can be drawn, and is where the mouse takes it. */
export const SheetGrip = () => (
  <Stack
    dataSet={{ grip: 'true' }}
    aria-hidden
    alignItems="center"
    pt="$2"
    pb="$1"
    touchAction="none"
    cursor="grab"
    testID="sheet-grip"
  >
    <Stack width="$9" height="$1" borderRadius="$full" bg="$neutral5" />
  </Stack>
)
