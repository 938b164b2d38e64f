/*
 * Shows horizontally moving content in three forms: an autoplaying swiper with its own pagination,
 * a carousel with built-in pagination, and a scrolling row under a gradient. The swiper and the
 * carousel draw on the same slides array, while the gradient demo generates its own chips.
 */
import { Carousel } from '../../carousel/Carousel'
import { Swiper } from '../../carousel/Swiper'
import { GradientMask } from '../../content/GradientMask'
import { Image } from '../../image/Image'
import { ScrollView } from '../../list/ScrollView'
import { SizableText } from '../../primitives/SizableText'
import { Stack, XStack, YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'
import { samplePicture } from '../samplePicture'

/**
 * Titles come from the position, title1 to title3, which keeps them unique; the swiper's
 * pagination uses them as React keys.
 */
const slides = ['#1f6f5c', '#1d5fa8', '#855300'].map((color, at) => ({
  image: samplePicture(color),
  title: `title${at + 1}`,
  onPress: () => undefined,
}))

/**
 * Autoplay is set to 2000 ms and to loop. The pagination maps over slides, the same array given as
 * data, so bars and pages stay equal in number. At currentIndex 1 the second bar has full opacity
 * and the other two have half.
 */
const SwiperDemo = () => (
  <Swiper
    height="$64"
    autoplay
    autoplayDelayMs={2000}
    autoplayLoop
    data={slides}
    renderItem={({ item }) => (
      <YStack onPress={item.onPress}>
        <Image src={item.image} width="100%" height="$52" />
        <SizableText>{item.title}</SizableText>
      </YStack>
    )}
    renderPagination={({ currentIndex }) => (
      <XStack position="absolute" right="$5" bottom="$24" gap="$1">
        {slides.map(({ title }, at) => (
          <Stack
            key={title}
            width="$3"
            $gtMd={{ width: '$4' }}
            height="$1"
            borderRadius="$full"
            bg="#ffffff"
            opacity={at === currentIndex ? 1 : 0.5}
          />
        ))}
      </XStack>
    )}
  />
)

const CarouselDemo = () => (
  <Carousel
    showPagination
    maxPageWidth={280}
    data={slides}
    renderItem={({ item }) => (
      <Stack p="$5" mx="$2" bg="$bgSubdued" borderRadius="$3">
        <SizableText textAlign="center">{item.title}</SizableText>
      </Stack>
    )}
  />
)

/**
 * The mask is a sibling of the scroll view, not a child, so it stays at the right edge while the
 * chips move beneath it.
 */
const GradientMaskDemo = () => (
  <Stack>
    <ScrollView horizontal showsHorizontalScrollIndicator={false}>
      <XStack gap="$2">
        {Array.from({ length: 12 }, (_, at) => (
          <Stack key={at} px="$4" py="$2" bg="$bgStrong" borderRadius="$full">
            <SizableText whiteSpace="nowrap">Network {at + 1}</SizableText>
          </Stack>
        ))}
      </XStack>
    </ScrollView>
    <GradientMask position="right" />
  </Stack>
)

const SliderGallery = () => (
  <Layout
    componentName="Swiper"
    getFilePath={() => 'packages/components/src/gallery/stories/Slider.tsx'}
    elements={[
      { title: 'Default', element: SwiperDemo },
      { title: 'Carousel', element: CarouselDemo },
      { title: 'GradientMask', element: GradientMaskDemo },
    ]}
  />
)

export default SliderGallery
