/*
 * Draws a timeline as a list in which each step has a dot, green when active, joined by a line to
 * the next. Without a timeline or items, nothing is rendered, the closing divider included, so no
 * stray line is left between the neighbouring sections. The titles' texts serve as React keys and
 * have to differ within one timeline.
 */
import { Divider, Stack, XStack, YStack } from '@components/index'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import { EarnText } from '../../Staking/components/EarnText'

/** What happens when, one step below the other. */
export const PeriodSection = ({ timeline }: Pick<ProtocolDetailsV2Data, 'timeline'>) =>
  timeline &&
  timeline.items.length > 0 && (
    <>
      <YStack gap="$4">
        <EarnText text={timeline.title} role="heading" aria-level={2} size="$headingLg" />
        <YStack role="list">
          {timeline.items.map(({ title, description, isActive }, at) => {
            // The last step gets neither a line nor space below it: of three items, those at 0 and
            // 1 are joined downwards.
            const isLast = at === timeline.items.length - 1
            return (
              <XStack key={title.text} role="listitem" gap="$3">
                <YStack alignItems="center" pt="$1.5">
                  <Stack
                    width={8}
                    height={8}
                    borderRadius="$full"
                    bg={isActive ? '$iconSuccess' : '$borderStrong'}
                  />
                  {!isLast && <Stack flex={1} width={1} mt="$1.5" bg="$borderSubdued" />}
                </YStack>
                <YStack flex={1} pb={isLast ? '$0' : '$4'}>
                  <EarnText text={title} size="$bodyLgMedium" />
                  <EarnText text={description} size="$bodyMd" color="$textSubdued" />
                </YStack>
              </XStack>
            )
          })}
        </YStack>
      </YStack>
      <Divider />
    </>
  )
