import type { ReactNode } from 'react'
import { Stack, type StackProps } from '@components/index'
import type { AspectRatioInfo } from './useAspectRatioInfo'

/** The place of a picture in the rows. */
export const HomeScreenTile = ({
  aspectRatioInfo: { ratio, flexBasis },
  corner,
  ...props
}: StackProps & {
  aspectRatioInfo: AspectRatioInfo
  /** A control of its own, over the picture. */
  corner?: ReactNode
}) => (
  <Stack width={flexBasis} p="$1">
    <Stack
      aspectRatio={ratio}
      alignItems="center"
      justifyContent="center"
      borderRadius="$3"
      overflow="hidden"
      {...props}
    />
    {corner}
  </Stack>
)
