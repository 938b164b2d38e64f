/*
 * Shows the invite code as large selectable text beside a button that copies it. The text is drawn
 * from the prop while the button calls the card's `handleCopy`, so both must stem from the same
 * `inviteCode` for the copy to match.
 */
import { IconButton, SizableText, XStack, YStack } from '@components/index'
import type { useReferralCodeCard } from './useReferralCodeCard'

type CodePartProps = { inviteCode: string; card: ReturnType<typeof useReferralCodeCard> }

export const CodePart = ({ inviteCode, card: { intl, handleCopy } }: CodePartProps) => (
  <YStack gap="$1" minWidth={0}>
    <SizableText size="$bodyMd" color="$textSubdued">
      {intl.yourCode}
    </SizableText>
    <XStack alignItems="center" gap="$2" $xs={{ flexWrap: 'wrap' }}>
      <SizableText size="$heading3xl" userSelect="text" overflowWrap="anywhere" testID="referral-code">
        {inviteCode}
      </SizableText>
      <IconButton
        icon="Copy3Outline"
        title={`${intl.copy}: ${intl.yourCode}`}
        variant="tertiary"
        size="small"
        onPress={handleCopy}
      />
    </XStack>
  </YStack>
)
