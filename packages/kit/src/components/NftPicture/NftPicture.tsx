import { useDeferredValue } from 'react'
import { Icon, Image, type ImageProps } from '@components/index'

/** A square as wide as its place. An image element runs no scripts, whatever the picture holds. */
export function NftPicture({ src, ...props }: ImageProps) {
  // Drawn pictures take their time, which a list that is scrolled through doesn't have.
  const shown = useDeferredValue(src, '')
  const isAwaited = Boolean(src) && !shown
  return (
    <Image
      src={shown}
      width="100%"
      aspectRatio={1}
      borderRadius="$3"
      bg="$bgStrong"
      fallback={
        !isAwaited && (
          <Image.Fallback bg="$bgStrong">
            <Icon name="ImageMountainsOutline" size="$8" color="$iconSubdued" />
          </Image.Fallback>
        )
      }
      {...props}
    />
  )
}
