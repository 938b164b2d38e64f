import type { ReactNode, Ref } from 'react'
import type { View } from 'react-native'
import { SizableText, Stack, XStack, YStack } from '@components/index'
import { FeeDetails } from '@kit/components/FeeEditor/FeeDetails'
import type { SelectedFees } from '@kit/components/FeeEditor/selectFees'
import { useFeeText } from '@kit/components/FeeEditor/useFeeText'

type FeeBoxProps = {
  title: string
  fees: SelectedFees
  isHighlighted?: boolean
  /** In sight once the fee is. */
  endRef?: Ref<View>
  /** Buttons beside the title. */
  children?: ReactNode
}

/** What one of the two transactions offers to the network. */
export function FeeBox({ title, fees, isHighlighted = false, endRef, children }: FeeBoxProps) {
  const describeFee = useFeeText()
  return (
    <YStack
      gap="$2"
      p="$4"
      borderRadius="$3"
      borderWidth="$px"
      borderColor={isHighlighted ? '$borderStrong' : '$borderSubdued'}
      bg={isHighlighted ? '$bgApp' : '$bgSubdued'}
    >
      <XStack alignItems="center" justifyContent="space-between" minHeight="$8">
        <SizableText size="$bodyMdMedium" color="$textSubdued">
          {title}
        </SizableText>
        <XStack gap="$2">{children}</XStack>
      </XStack>
      <Stack>
        <SizableText size="$headingMd" fontVariant="tabular-nums">
          {describeFee(fees)}
        </SizableText>
        <Stack ref={endRef} position="absolute" bottom={0} width={1} height={1} />
      </Stack>
      <FeeDetails fee={fees.feeInfos[0].feeInfo} />
    </YStack>
  )
}
