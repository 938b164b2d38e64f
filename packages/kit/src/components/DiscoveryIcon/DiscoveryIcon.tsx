import { memo, useState } from 'react'
import { Icon, Image, Skeleton, type RadiusValue, type SizeValue } from '@components/index'

type DiscoveryIconProps = {
  /** Percent-encoded; missing while it isn't known yet. */
  uri?: string
  size: SizeValue
  borderRadius?: RadiusValue
}

/** A site may give an address with a stray "%". */
function decode(uri: string): string {
  try {
    return decodeURIComponent(uri)
  } catch {
    return uri
  }
}

/** The icon of a site. */
export const DiscoveryIcon = memo(function DiscoveryIcon({ uri, size, borderRadius }: DiscoveryIconProps) {
  const [failedUri, setFailedUri] = useState('')
  if (uri === undefined) return <Skeleton width={size} height={size} borderRadius="$full" />
  if (uri === failedUri) return <Icon name="GlobusOutline" size={size} color="$iconSubdued" flexShrink={0} />
  return (
    <Image
      src={decode(uri)}
      size={size}
      borderRadius={borderRadius}
      borderWidth={1}
      borderColor="$borderSubdued"
      onError={() => setFailedUri(uri)}
    />
  )
})
