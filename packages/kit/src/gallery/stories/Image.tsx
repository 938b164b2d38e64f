import { useState } from 'react'
import { Layout } from '@components/gallery/Layout'
import { samplePicture } from '@components/gallery/samplePicture'
import {
  Button,
  Icon,
  Image,
  SizableText,
  Skeleton,
  XStack,
  YStack,
  type ImageProps,
} from '@components/index'
import { getWalletPicture } from '@kit/components/WalletAvatar/getWalletPicture'
import { findNetworkPicture } from '@kit/pictures/findPicture'
import { presetNetworksMap } from '@shared/networks/presetNetworks'

const btcImage = findNetworkPicture(presetNetworksMap.btc.id)
const ethImage = findNetworkPicture(presetNetworksMap.eth.id)
const invalidImage = 'data:image/png,broken'

const sources: readonly [name: string, uri: string | null | undefined][] = [
  ['set null', null],
  ['set undefined', undefined],
  ['set empty string', ''],
  ['set btc image url', btcImage],
  ['set eth image url', ethImage],
  ['set invalid url', invalidImage],
]

function ImageStateTest() {
  const [uri, setUri] = useState<string | null | undefined>('')
  return (
    <YStack gap="$4">
      <XStack flexWrap="wrap" gap="$2">
        {sources.map(([name, source]) => (
          <Button key={name} onPress={() => setUri(source)}>
            {name}
          </Button>
        ))}
      </XStack>
      <Image src={uri} size="$10" fallback={<Icon name="ImageMountainsOutline" size="$10" />} />
    </YStack>
  )
}

/** Keeps the first address that it gets. */
function OneTimeImage({ uri, ...props }: ImageProps & { uri?: string | null }) {
  const [held, setHeld] = useState(uri)
  if (!held && uri) setHeld(uri)
  return <Image src={held} size="$10" {...props} />
}

function RetryFailedImage() {
  const [uri, setUri] = useState(invalidImage)
  const fallback = <Icon name="ImageMountainsOutline" size="$8" />
  return (
    <YStack gap="$4">
      <Image src={uri} size="$10" fallback={fallback} />
      <OneTimeImage uri={uri} size="$10" fallback={fallback} />
      <Button onPress={() => setUri(`${invalidImage}${Math.random()}`)}>retry failed image</Button>
    </YStack>
  )
}

const Shapes = () => (
  <XStack gap="$4">
    <Image src={samplePicture('#1f6f5c')} size="$12" borderRadius="$full" />
    <Image src={getWalletPicture('fox')} size="$12" borderRadius="$3" />
    <Image src={btcImage} size="$12" borderRadius="$full" resizeMode="contain" />
  </XStack>
)

const Parts = () => (
  <XStack gap="$4">
    <Image src={invalidImage} size="$12" borderRadius="$3">
      <Image.Loading>
        <Skeleton width="100%" height="100%" />
      </Image.Loading>
      <Image.Fallback bg="$bgStrong">
        <SizableText size="$bodySm">None</SizableText>
      </Image.Fallback>
    </Image>
    <Image src={samplePicture('#1d5fa8')} size="$12" borderRadius="$3">
      <Image.Skeleton />
    </Image>
  </XStack>
)

export default function ImageGallery() {
  return (
    <Layout
      componentName="Image"
      getFilePath={() => 'packages/kit/src/gallery/stories/Image.tsx'}
      elements={[
        { title: 'Shapes', element: Shapes },
        { title: 'Loading and fallback', element: Parts },
        { title: 'ImageStateTest', element: ImageStateTest },
        { title: 'RetryFailedImage', element: RetryFailedImage },
      ]}
    />
  )
}
