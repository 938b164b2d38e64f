import { Image, type StackProps } from '@components/index'
import { useThemeVariant } from '@kit/hooks/useThemeVariant'

/** As wide as the window of a phone, where it is square. */
export const InvitationPicture = ({ src, ...props }: StackProps & { src: string }) => (
  <Image
    src={src}
    resizeMode="contain"
    width="100%"
    maxWidth={480}
    aspectRatio={1}
    alignSelf="center"
    opacity={useThemeVariant() === 'dark' ? 0.95 : 1}
    {...props}
  />
)
