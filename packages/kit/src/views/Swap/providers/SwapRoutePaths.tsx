/*
 * Draws the way of an offer, whose shape is unknown until `readRouteContent` has made it text or
 * rows. Text is shown as it is. Each row becomes a chain of places from left to right in front of
 * a dashed line, and a place whose label is the symbol of one of `tokens` takes the app's picture
 * before the provider's own.
 */
import { memo } from 'react'
import { Icon, Image, SizableText, Stack, XStack, YStack } from '@components/index'
import { findTokenPicture } from '@kit/pictures/findPicture'
import type { SwapToken } from '@shared/types/swapToken'
import { readRouteContent, type RouteNode } from './readRouteContent'

const imageSize = 24
/**
 * Each picture after the first moves this far over the one before it: two take 24 + 24 - 8 = 40 in
 * width.
 */
const overlap = 8
/**
 * A fixed number of pieces shares the width by flex, so the line needs no measuring.
 */
const dashes = Array.from({ length: 40 }, (_, at) => at)

/** Runs behind the pictures, which hide it where they stand. */
const DashedLine = () => (
  <XStack position="absolute" top={imageSize / 2} left="$4" right="$4" overflow="hidden">
    {dashes.map((dash) => (
      <Stack key={dash} flex={1} height={1} mr="$0.5" bg="$borderStrong" opacity={0.6} />
    ))}
  </XStack>
)

type PlaceProps = { node: RouteNode; picture?: string; at: number; count: number }

function Place({ node: { images, label }, picture = '', at, count }: PlaceProps) {
  const isFirst = at === 0
  // A place that stands alone is the first and not the last. Of three, the places align to the
  // start, the centre and the end, so that the outer ones sit flush with the edges.
  const isLast = !isFirst && at === count - 1
  const align = isFirst ? 'flex-start' : isLast ? 'flex-end' : 'center'
  // The app's picture replaces all of the provider's: 'p' with ['a', 'b'] shows ['p'], and without
  // it both are shown. With neither, one entry is kept, so that the place still holds an image.
  const shown = picture || images.length === 0 ? [picture] : images
  return (
    <YStack alignItems={align} gap="$1" minWidth={0} flexShrink={1}>
      <XStack bg="$bgApp" pl={isFirst ? 0 : '$1'} pr={isLast ? 0 : '$1'} flexShrink={0}>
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

type SwapRoutePathsProps = {
  routeContent: unknown
  /** They look as they do elsewhere in the app. */
  tokens?: SwapToken[]
}

/** The way that an offer takes from one token to the other. */
export const SwapRoutePaths = memo(({ routeContent, tokens = [] }: SwapRoutePathsProps) => {
  const content = readRouteContent(routeContent)
  const findPicture = (label: string) => {
    // The symbol has to match exactly; 'eth' doesn't find 'ETH', and that place keeps the
    // provider's images.
    const token = tokens.find(({ symbol }) => symbol === label)
    return token && findTokenPicture({ ...token, address: token.contractAddress })
  }
  if (typeof content === 'string') {
    return (
      <SizableText size="$bodySm" color="$textSubdued">
        {content}
      </SizableText>
    )
  }
  // Content that can't be read arrives as an empty list and draws no rows.
  return (
    <YStack gap="$3">
      {content.map((row, index) => (
        <XStack key={index} justifyContent="space-between">
          <DashedLine />
          {row.map((node, at) => (
            <Place key={at} node={node} picture={findPicture(node.label)} at={at} count={row.length} />
          ))}
        </XStack>
      ))}
    </YStack>
  )
})
// The arrow function within `memo` has no name of its own for React's tools to show.
SwapRoutePaths.displayName = 'SwapRoutePaths'
