/*
 * Shows pictures, blur, video and QR codes, with weight on the cases where something is absent or
 * can't load. The sample pictures are made in code and the video is bundled, its no-inline suffix
 * keeping it a separate file instead of a data URL. Nothing here has state.
 */
import { animateUr } from '@shared/ur/createUrEncoder'
import { Icon } from '../../icons/Icon'
import { Image } from '../../image/Image'
import { SizableText } from '../../primitives/SizableText'
import { Skeleton } from '../../primitives/Skeleton'
import { Stack, XStack, YStack } from '../../primitives/stacks'
import { QRCode } from '../../qrCode/QRCode'
import { BlurView } from '../../status/BlurView'
import { Video } from '../../status/Video'
import { samplePicture } from '../samplePicture'
import sampleVideo from '../sampleVideo.webm?no-inline'

const address = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'
/**
 * Built once as the module loads, so a new render hands QRCode the same object and not a fresh
 * animation.
 */
const message = animateUr({ type: 'bytes', cbor: new Uint8Array(200) })

/**
 * One element serves two images; React elements are immutable, so sharing it is fine.
 */
const fallback = (
  <Image.Fallback bg="$bgStrong">
    <Icon name="ImageMountainsOutline" size="$6" color="$iconSubdued" />
  </Image.Fallback>
)

/**
 * The images after the first fail in different ways: a data URL that holds text, no source, and a
 * host under .invalid, a domain reserved never to resolve. The video is muted because browsers
 * tend to block autoplay with sound. The last QR code gets 5 × 1000 = 5000 characters, beyond the
 * 2953 bytes that the format can hold, and so shows the case of too much text.
 */
export default function ImagesStory() {
  return (
    <YStack gap="$5">
      <XStack gap="$4">
        <Image src={samplePicture('#1f6f5c')} size="$12" borderRadius="$full" />
        <Image src="data:,broken" size="$12" borderRadius="$full" fallback={fallback} />
        <Image source={undefined} size="$12" borderRadius="$3" fallback={fallback} />
        <Image src="https://never.invalid/" size="$12" borderRadius="$3">
          <Image.Loading>
            <Skeleton width="100%" height="100%" />
          </Image.Loading>
          <Image.Fallback bg="$bgStrong">
            <SizableText size="$bodySm">None</SizableText>
          </Image.Fallback>
        </Image>
      </XStack>
      <XStack gap="$4">
        <Stack width={160} height={90} borderRadius="$3" overflow="hidden">
          <Image src={samplePicture('#1d5fa8')} width="100%" height="100%" />
          <BlurView position="absolute" inset={0} top="50%" contentStyle={{ flex: 1, p: '$2' }}>
            <SizableText>Blurred</SizableText>
          </BlurView>
        </Stack>
        <Video source={sampleVideo} muted autoPlay repeat width={160} height={90} borderRadius="$3" />
      </XStack>
      <XStack gap="$5" flexWrap="wrap">
        <QRCode value={address} size={160} />
        <QRCode drawType="animated" value="UR" valueUr={message} size={120} />
        <YStack width={120}>
          <QRCode value={'long '.repeat(1000)} size={120} />
        </YStack>
      </XStack>
    </YStack>
  )
}
