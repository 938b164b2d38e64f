import { Icon, Image, type IconProps, type ImageProps } from '@components/index'

export type ListItemAvatarProps = Omit<ImageProps, 'fallback' | 'children'> & {
  circular?: boolean
  /** The icon in place of a picture that can't be shown. */
  fallbackProps?: IconProps
}

export const ListItemAvatar = ({ circular = false, fallbackProps, ...props }: ListItemAvatarProps) => (
  <Image
    size="$10"
    borderRadius={circular ? '$full' : '$2'}
    fallback={
      <Image.Fallback bg="$bgStrong">
        <Icon name="ImageMountainsOutline" size="$5" color="$iconSubdued" {...fallbackProps} />
      </Image.Fallback>
    }
    {...props}
  />
)
