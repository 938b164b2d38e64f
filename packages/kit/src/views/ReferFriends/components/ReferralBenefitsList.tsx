/*
 * Renders a heading with a subtitle, a row with an icon for each benefit and an optional closing
 * note.
 */
import type { ReactNode } from 'react'
import { Icon, SizableText, XStack, YStack, type IconName } from '@components/index'

/**
 * A `note` changes the row's look: the icon moves to the top and the text gets a heavier weight,
 * as a title above the note. Without one, icon and text are centred on each other.
 */
type Benefit = { icon: IconName; text: string; note?: string }

type ReferralBenefitsListProps = {
  title: ReactNode
  subtitle: string
  /**
   * Rows are keyed by their place, which suits a list whose order doesn't change while it is
   * shown.
   */
  benefits: readonly Benefit[]
  bottomNote?: string
}

export const ReferralBenefitsList = ({
  title,
  subtitle,
  benefits,
  bottomNote,
}: ReferralBenefitsListProps) => (
  <YStack gap="$5">
    <YStack gap="$2">
      <SizableText role="heading" aria-level={2} size="$heading3xl">
        {title}
      </SizableText>
      <SizableText size="$bodyLg" color="$textSubdued">
        {subtitle}
      </SizableText>
    </YStack>
    {benefits.map(({ icon, text, note }, place) => (
      <XStack key={place} gap="$3" alignItems={note ? 'flex-start' : 'center'}>
        <Icon name={icon} size="$6" color="$iconSubdued" flexShrink={0} />
        <YStack flex={1} minWidth={0} gap="$1">
          <SizableText size={note ? '$bodyLgMedium' : '$bodyLg'}>{text}</SizableText>
          {note && (
            <SizableText size="$bodySm" color="$textSubdued">
              {note}
            </SizableText>
          )}
        </YStack>
      </XStack>
    ))}
    {bottomNote && (
      <SizableText size="$bodySm" color="$textSubdued">
        {bottomNote}
      </SizableText>
    )}
  </YStack>
)
