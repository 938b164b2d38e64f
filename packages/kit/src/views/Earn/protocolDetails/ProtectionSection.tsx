import { Divider, Icon, XStack, YStack } from '@components/index'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import { EarnText } from '../../Staking/components/EarnText'

/** What keeps the money safe. */
export const ProtectionSection = ({ protection }: Pick<ProtocolDetailsV2Data, 'protection'>) =>
  protection &&
  protection.items.length > 0 && (
    <>
      <YStack gap="$4">
        <EarnText text={protection.title} role="heading" aria-level={2} size="$headingLg" />
        {protection.items.map(({ title, description }) => (
          <XStack key={title.text} gap="$3">
            <Icon name="ShieldCheckDoneOutline" size="$5" color="$iconSuccess" mt="$0.5" />
            <YStack flex={1}>
              <EarnText text={title} size="$bodyLgMedium" />
              <EarnText text={description} size="$bodyMd" color="$textSubdued" />
            </YStack>
          </XStack>
        ))}
      </YStack>
      <Divider />
    </>
  )
