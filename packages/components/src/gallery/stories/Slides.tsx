/*
 * Stacks a banner, a swiper, a carousel and a masked scrolling row in one column, without the
 * gallery Layout. The first three share a single slides array, so one record has to carry the
 * fields that each of them reads. The story holds no state of its own.
 */
import { Banner } from '../../carousel/Banner'
import { Carousel } from '../../carousel/Carousel'
import { Swiper } from '../../carousel/Swiper'
import { GradientMask } from '../../content/GradientMask'
import { Image } from '../../image/Image'
import { ScrollView } from '../../list/ScrollView'
import { SizableText } from '../../primitives/SizableText'
import { Stack, XStack, YStack } from '../../primitives/stacks'
import { samplePicture } from '../samplePicture'

/**
 * The colour doubles as bannerId, so repeating a colour would repeat an id. The const assertion
 * keeps the text colour a literal type instead of a general string.
 */
const slides = ['#1f6f5c', '#1d5fa8', '#855300'].map((color, at) => ({
  bannerId: color,
  imgUrl: samplePicture(color),
  title: `Picture ${at + 1}`,
  titleTextProps: { color: '#ffffff' } as const,
}))

/**
 * The swiper is 120 high and its pictures 88, which leaves 32 of height that the picture does not
 * use.
 */
export default function SlidesStory() {
  return (
    <YStack gap="$5">
      <Banner data={slides} height={188} borderRadius="$4" showCloseButton />
      <Swiper
        height={120}
        data={slides}
        renderItem={({ item }) => <Image src={item.imgUrl} width="100%" height={88} borderRadius="$3" />}
      />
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
    </YStack>
  )
}
