import { Spinner, Stack } from '@components/index'

export const LoadingOverlay = ({ visible }: { visible: boolean }) =>
  visible && (
    <Stack
      position="absolute"
      top={0}
      right={0}
      bottom={0}
      left={0}
      zIndex={1}
      alignItems="center"
      justifyContent="center"
      bg="$bgApp"
    >
      <Spinner size="large" />
    </Stack>
  )
