/*
 * Puts a label on the left and its value on the right, wrapping when they don't fit. A non-empty
 * string gets the standard text style and stays at the right after a wrap; another node is
 * rendered as it is.
 */
import type { ReactNode } from 'react'
import { SizableText, XStack } from '@components/index'
import { InfoIcon } from '@kit/components/InfoIcon/InfoIcon'

type DescriptionItemProps = {
  label: string
  value?: ReactNode
  infoTooltip?: string
  /**
   * Has an effect only with `infoTooltip`, without which there is no icon.
   */
  onInfoPress?: () => void
}

export const DescriptionItem = ({ label, value, infoTooltip, onInfoPress }: DescriptionItemProps) => (
  <XStack alignItems="center" justifyContent="space-between" flexWrap="wrap" columnGap="$3" rowGap="$1">
    <XStack alignItems="center" gap="$1" flexShrink={1}>
      <SizableText size="$bodyMd" color="$textSubdued" flexShrink={1}>
        {label}
      </SizableText>
      {infoTooltip && <InfoIcon tooltip={infoTooltip} onPress={onInfoPress} />}
    </XStack>
    {typeof value === 'string' && value ? (
      <SizableText size="$bodyMdMedium" textAlign="right" ml="auto">
        {value}
      </SizableText>
    ) : (
      value
    )}
  </XStack>
)
