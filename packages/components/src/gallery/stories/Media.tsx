/*
 * Shows QR codes, a blur over a picture and a looping video as three gallery entries. The elements
 * are built inline and no state is held here; the animated code gets its frames from a message
 * prepared once when the module loads.
 */
import { animateUr } from '@shared/ur/createUrEncoder'
import { Image } from '../../image/Image'
import { SizableText } from '../../primitives/SizableText'
import { Stack, XStack, YStack } from '../../primitives/stacks'
import { QRCode } from '../../qrCode/QRCode'
import { BlurView } from '../../status/BlurView'
import { Video } from '../../status/Video'
import { Layout } from '../Layout'
import { samplePicture } from '../samplePicture'
import sampleVideo from '../sampleVideo.webm?no-inline'

const address = '0x5aAeb6053F3E94C9b9A09f33669435E7Ef1BeAed'
/**
 * The payload is 200 zero bytes, since only the animation matters and not the content. It is
 * created outside the component so that a render does not start a new message.
 */
const message = animateUr({ type: 'bytes', cbor: new Uint8Array(200) })

/**
 * The third code is given 5000 characters, more than one QR symbol can hold, to show how the
 * component deals with a value that does not fit. In the blur entry, `top="50%"` overrides the top
 * of `inset={0}`, so just the lower 45 of the picture's 90 units are covered. The video is muted
 * because browsers commonly block autoplay with sound.
 */
export default function MediaStory() {
  return (
    <Layout
      componentName="Media"
      getFilePath={() => 'packages/components/src/gallery/stories/Media.tsx'}
      elements={[
        {
          title: 'QRCode',
          element: (
            <XStack gap="$5" flexWrap="wrap">
              <QRCode value={address} size={160} />
              <QRCode drawType="animated" value="UR" valueUr={message} size={120} />
              <YStack width={120}>
                <QRCode value={'long '.repeat(1000)} size={120} />
              </YStack>
            </XStack>
          ),
        },
        {
          title: 'BlurView',
          element: (
            <Stack width={160} height={90} borderRadius="$3" overflow="hidden">
              <Image src={samplePicture('#1d5fa8')} width="100%" height="100%" />
              <BlurView position="absolute" inset={0} top="50%" contentStyle={{ flex: 1, p: '$2' }}>
                <SizableText>Blurred</SizableText>
              </BlurView>
            </Stack>
          ),
        },
        {
          title: 'Video',
          element: (
            <Video source={sampleVideo} muted autoPlay repeat width={160} height={90} borderRadius="$3" />
          ),
        },
      ]}
    />
  )
}
