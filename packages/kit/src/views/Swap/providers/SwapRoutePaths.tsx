import { memo } from 'react'
import { Icon, Image, SizableText, Stack, XStack, YStack } from '@components/index'
import { readRouteContent, type RouteNode } from './readRouteContent'

const imageSize = 24
const overlap = 8
const dashes = Array.from({ length: 40 }, (_, at) => at)

/** Runs behind the pictures, which hide it where they stand. */
const DashedLine = () => (
  <XStack position="absolute" top={imageSize / 2} left="$4" right="$4" overflow="hidden">
    {dashes.map((dash) => (
      <Stack key={dash} flex={1} height={1} mr="$0.5" bg="$borderStrong" opacity={0.6} />
    ))}
  </XStack>
)

function Place({ node: { images, label }, at, count }: { node: RouteNode; at: number; count: number }) {
  const align = at === 0 ? 'flex-start' : at === count - 1 ? 'flex-end' : 'center'
  const shown = images.length > 0 ? images : ['']
  return (
    <YStack alignItems={count === 1 ? 'flex-start' : align} gap="$1" minWidth={0} flexShrink={1}>
      <XStack bg="$bgApp" px="$1" minWidth={imageSize + (shown.length - 1) * (imageSize - overlap)}>
        {shown.map((uri, index) => (
          <Image
            key={`${index}-${uri}`}
            src={uri}
            size={imageSize}
            ml={index === 0 ? 0 : -overlap}
            borderRadius="$full"
            fallback={
              <Image.Fallback bg="$bgStrong">
                <Icon name="CryptoCoinOutline" size="$4" color="$iconSubdued" />
              </Image.Fallback>
            }
          />
        ))}
      </XStack>
      <SizableText
        size="$bodySm"
        color="$textSubdued"
        numberOfLines={1}
        maxWidth="$16"
        $gtMd={{ maxWidth: '$24' }}
      >
        {label}
      </SizableText>
    </YStack>
  )
}

/** The way that an offer takes from one token to the other. */
export const SwapRoutePaths = memo(({ routeContent }: { routeContent: unknown }) => {
  const content = readRouteContent(routeContent)
  if (typeof content === 'string') {
    return (
      <SizableText size="$bodySm" color="$textSubdued">
        {content}
      </SizableText>
    )
  }
  return (
    <YStack gap="$3">
      {content.map((row, index) => (
        <XStack key={index} justifyContent="space-between">
          <DashedLine />
          {row.map((node, at) => (
            <Place key={at} node={node} at={at} count={row.length} />
          ))}
        </XStack>
      ))}
    </YStack>
  )
})
SwapRoutePaths.displayName = 'SwapRoutePaths'
