import { Image, type StackProps } from '@components/index'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'

/** Square and as wide as a phone's window, but never so high that the words are out of sight. */
export const InvitationPicture = ({ src, ...props }: StackProps & { src: string }) => (
  <Image
    src={src}
    resizeMode="contain"
    width="100%"
    maxWidth={480}
    aspectRatio={1}
    maxHeight="50vh"
    alignSelf="center"
    opacity={useThemeVariant() === 'dark' ? 0.95 : 1}
    {...props}
  />
)
