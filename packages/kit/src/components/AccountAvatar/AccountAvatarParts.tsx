import { Icon, Image, Skeleton, Stack, type StackProps } from '@components/index'

/**
 * The delay goes to the loading wrapper and the other props to the skeleton, where they can
 * override its full width and height.
 */
export const DefaultImageLoading = ({ delayMs = 150, ...props }: StackProps & { delayMs?: number }) => (
  <Image.Loading delayMs={delayMs}>
    <Skeleton width="100%" height="100%" {...props} />
  </Image.Loading>
)

export const DefaultImageFallback = (props: StackProps) => (
  <Image.Fallback bg="$bgStrong" {...props}>
    <Icon name="AccountErrorCustom" size="$4.5" color="$iconSubdued" />
  </Image.Fallback>
)

export const DefaultEmptyAccount = () => (
  <Stack
    width="100%"
    height="100%"
    alignItems="center"
    justifyContent="center"
    borderRadius="$2"
    bg="$bgStrong"
  >
    <Icon name="CrossedSmallSolid" size="$6" color="$iconSubdued" />
  </Stack>
)
