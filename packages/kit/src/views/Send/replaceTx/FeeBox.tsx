/*
 * Draws a framed box with a title, the fee as one line of text and its details below. It holds no
 * state: the page that replaces a transaction renders it twice, for the old fee and the new one.
 */
import type { ReactNode } from 'react'
import { SizableText, XStack, YStack } from '@components/index'
import { FeeDetails } from '@kit/components/FeeEditor/FeeDetails'
import type { SelectedFees } from '@kit/components/FeeEditor/selectFees'
import { useFeeText } from '@kit/components/FeeEditor/useFeeText'

type FeeBoxProps = {
  title: string
  /**
   * Has one fee for each transaction. A replacement is a single one, so the details read entry 0,
   * which has to exist.
   */
  fees: SelectedFees
  /**
   * Changes the border and the background, nothing else.
   */
  isHighlighted?: boolean
  /** Buttons beside the title. */
  children?: ReactNode
}

/** What one of the two transactions offers to the network. */
export function FeeBox({ title, fees, isHighlighted = false, children }: FeeBoxProps) {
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
      <SizableText size="$headingMd" fontVariant="tabular-nums">
        {describeFee(fees)}
      </SizableText>
      <FeeDetails fee={fees.feeInfos[0].feeInfo} />
    </YStack>
  )
}
