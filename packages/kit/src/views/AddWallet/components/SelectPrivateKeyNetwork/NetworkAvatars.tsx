/*
 * Draws up to three overlapping network logos, and after them a circle with dots if the caller
 * asks for it.
 */
import { Icon, XStack, type StackProps } from '@components/index'
import { NetworkAvatar } from '@kit/components/NetworkAvatar/NetworkAvatar'

type NetworkAvatarsProps = Omit<StackProps, 'children'> & {
  networks: readonly { networkId: string }[]
  /**
   * Not worked out here: five networks without it show three logos and no hint of the other two.
   */
  showMore?: boolean
}

/**
 * In the page's own colour, so that it looks like a gap between logos that overlap.
 */
const ring = { borderWidth: 2, borderColor: '$bgApp', borderRadius: '$full' } as const

/** The logos of the first networks, one over the other. */
export const NetworkAvatars = ({ networks, showMore, ...props }: NetworkAvatarsProps) => (
  <XStack aria-hidden gap={-12} {...props}>
    {networks.slice(0, 3).map(({ networkId }) => (
      <XStack key={networkId} {...ring}>
        <NetworkAvatar networkId={networkId} size="$8" />
      </XStack>
    ))}
    {showMore && (
      <XStack width={36} height={36} alignItems="center" justifyContent="center" bg="$bgStrong" {...ring}>
        <Icon name="DotHorOutline" size="$5" color="$iconSubdued" />
      </XStack>
    )}
  </XStack>
)
