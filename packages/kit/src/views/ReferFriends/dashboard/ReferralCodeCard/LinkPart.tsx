/*
 * Shows the invite link with its copy and share buttons, and a dropdown for the links of all
 * codes. The text on screen is `inviteCodeUrl`, without its scheme and cut to one line, while both
 * buttons work on the full address held by the card's callbacks. The dropdown gets the raw
 * `inviteUrl`, since it builds further links from it.
 */
import { Button, SizableText, XStack, YStack } from '@components/index'
import { ReferralLinkDropdown } from './ReferralLinkDropdown'
import type { useReferralCodeCard } from './useReferralCodeCard'

type LinkPartProps = { inviteUrl: string; card: ReturnType<typeof useReferralCodeCard> }

export const LinkPart = ({ inviteUrl, card }: LinkPartProps) => (
  <YStack gap="$3" minWidth={0}>
    <YStack gap="$1">
      <SizableText size="$bodyMd" color="$textSubdued">
        {card.intl.referralLink}
      </SizableText>
      <XStack alignItems="center" gap="$1">
        <SizableText size="$bodyLgMedium" numberOfLines={1} flexShrink={1} userSelect="text">
          {card.inviteCodeUrl}
        </SizableText>
        <ReferralLinkDropdown inviteUrl={inviteUrl} />
      </XStack>
    </YStack>
    <XStack gap="$2.5" flexWrap="wrap">
      <Button flex={1} minWidth="min-content" icon="Copy3Outline" onPress={card.copyLink}>
        {card.intl.copy}
      </Button>
      <Button
        flex={1}
        minWidth="min-content"
        variant="primary"
        icon="ShareOutline"
        onPress={card.handleShare}
      >
        {card.intl.share}
      </Button>
    </XStack>
  </YStack>
)
