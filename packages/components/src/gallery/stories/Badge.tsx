/*
 * Shows badges in five types and two sizes, then at work in a list of exchange offers.
 * SwapProviderItem draws what it is given and neither compares offers nor computes fees. Providers
 * feeds it fixed texts and drawn pictures, so the story needs no network.
 */
import type { ReactNode } from 'react'
import { Icon } from '../../icons/Icon'
import { Image } from '../../image/Image'
import { SizableText } from '../../primitives/SizableText'
import { XStack, YStack } from '../../primitives/stacks'
import { Badge } from '../../status/Badge'
import { Layout } from '../Layout'
import { samplePicture } from '../samplePicture'

const types = ['default', 'success', 'info', 'warning', 'critical'] as const

/**
 * Without size, badgeSize is passed as undefined, which leaves the choice to Badge.
 */
const Types = ({ size }: { size?: 'lg' }) => (
  <XStack gap="$2" flexWrap="wrap">
    {types.map((type) => (
      <Badge key={type} badgeType={type} badgeSize={size}>
        {type}
      </Badge>
    ))}
  </XStack>
)

/**
 * Amounts, fees and time arrive as finished texts with their units, such as $0.42, 0.3% and 2 min,
 * and are placed in the line unchanged.
 */
type SwapProviderItemProps = {
  providerLogoUri: string
  providerName: string
  estReceiveAmount: string
  /** The provider may take the tokens already. */
  approved?: boolean
  /**
   * Changes just the border colour; the item has no handler for choosing it.
   */
  selected?: boolean
  /**
   * Each text becomes a success badge and also its key, so texts must not repeat. The default of
   * an empty list lets the map below run when none are given.
   */
  evaluates?: readonly string[]
  estNetworkFee: string
  estTime: string
  estFee: string
  /**
   * Drawn as it is below the line of fees, and takes no room when left out.
   */
  routeContent?: ReactNode
}

function SwapProviderItem({
  providerLogoUri,
  providerName,
  estReceiveAmount,
  approved = false,
  selected = false,
  evaluates = [],
  estNetworkFee,
  estTime,
  estFee,
  routeContent,
}: SwapProviderItemProps) {
  return (
    <YStack
      gap="$3"
      p="$4"
      borderWidth={1}
      borderRadius="$3"
      borderColor={selected ? '$borderStrong' : '$borderSubdued'}
    >
      <XStack gap="$3" alignItems="center">
        <Image source={providerLogoUri} width="$10" height="$10" borderRadius="$2" />
        <YStack flex={1}>
          <SizableText size="$bodyLgMedium">{estReceiveAmount}</SizableText>
          <XStack gap="$1" alignItems="center">
            <SizableText size="$bodyMd" color="$textSubdued">
              {providerName}
            </SizableText>
            {approved && <Icon name="CheckRadioOutline" size="$4" color="$iconSuccess" />}
          </XStack>
        </YStack>
        {evaluates.map((text) => (
          <Badge key={text} badgeType="success">
            {text}
          </Badge>
        ))}
      </XStack>
      <SizableText size="$bodySm" color="$textSubdued">
        Network fee {estNetworkFee}, provider's fee {estFee}, {estTime}
      </SizableText>
      {routeContent}
    </YStack>
  )
}

/**
 * The two offers cover both ends: the first sets all the optional props, the second none of them,
 * so it shows the subdued border with no check mark, badge or route.
 */
const Providers = () => (
  <YStack gap="$3">
    <SwapProviderItem
      providerLogoUri={samplePicture('#3b6ea5')}
      providerName="First exchange"
      estReceiveAmount="1,250.18"
      approved
      selected
      evaluates={['Best']}
      estNetworkFee="$0.42"
      estTime="2 min"
      estFee="0.3%"
      routeContent={<SizableText size="$bodySm">ETH, then euros, then dollars</SizableText>}
    />
    <SwapProviderItem
      providerLogoUri={samplePicture('#8a5a9e')}
      providerName="Second exchange"
      estReceiveAmount="1,248.9"
      estNetworkFee="$0.38"
      estTime="5 min"
      estFee="0.1%"
    />
  </YStack>
)

/**
 * Types is passed as elements because one of them needs a size; Providers takes no props and is
 * passed as a component. Layout accepts both.
 */
export default function BadgeGallery() {
  return (
    <Layout
      componentName="Badge"
      getFilePath={() => 'packages/components/src/gallery/stories/Badge.tsx'}
      elements={[
        { title: 'Small', element: <Types /> },
        { title: 'Large', element: <Types size="lg" /> },
        { title: 'SwapProviderItem', element: Providers },
      ]}
    />
  )
}
