/*
 * Covers its container with a spinner on the app's background, or renders nothing if not visible.
 */
import { Spinner, Stack } from '@components/index'

export const LoadingOverlay = ({ visible }: { visible: boolean }) =>
  visible && (
    <Stack position="absolute" inset={0} zIndex={1} alignItems="center" justifyContent="center" bg="$bgApp">
      <Spinner size="large" />
    </Stack>
  )
