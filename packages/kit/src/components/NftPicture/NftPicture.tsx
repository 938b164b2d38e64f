import { Icon, Image, type ImageProps } from '@components/index'

/** A square as wide as its place. An image element runs no scripts, whatever the picture holds. */
export const NftPicture = (props: ImageProps) => (
  <Image
    width="100%"
    aspectRatio={1}
    borderRadius="$3"
    bg="$bgStrong"
    fallback={
      <Image.Fallback bg="$bgStrong">
        <Icon name="ImageMountainsOutline" size="$8" color="$iconSubdued" />
      </Image.Fallback>
    }
    {...props}
  />
)
