import { Divider, XStack, YStack } from '@components/index'
import type { EarnRisk } from '@shared/types/earnDetails'
import { EarnIcon } from '../components/EarnIcon'
import { EarnText } from '../components/EarnText'
import { EarnActionIcon } from '../components/ProtocolDetails/EarnActionIcon'

/** What can go wrong. */
export const RiskSection = ({ risk }: { risk: EarnRisk | undefined }) =>
  risk && (
    <>
      <YStack gap="$5">
        <EarnText text={risk.title} role="heading" aria-level={2} size="$headingLg" />
        {risk.items?.map(({ icon, title, description, actionButton, list = [] }) => (
          <YStack key={title.text} gap="$2">
            <XStack alignItems="center" gap="$3">
              <YStack flex={1} gap="$1">
                <XStack alignItems="center" gap="$2">
                  <EarnIcon icon={icon} size="$5" color="$iconCaution" />
                  <EarnText text={title} size="$bodyLgMedium" flexShrink={1} />
                </XStack>
                <EarnText text={description} size="$bodyMd" color="$textSubdued" />
              </YStack>
              <EarnActionIcon title={title.text} actionIcon={actionButton} />
            </XStack>
            {list.map((point) => (
              <XStack key={point.title.text} alignItems="center" gap="$1.5">
                <EarnIcon icon={point.icon} size="$4" color="$iconCaution" />
                <EarnText text={point.title} size="$bodySm" color="$textCaution" flexShrink={1} />
              </XStack>
            ))}
          </YStack>
        ))}
      </YStack>
      <Divider />
    </>
  )
