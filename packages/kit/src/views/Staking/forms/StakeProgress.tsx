/*
 * Draws a line with two numbered steps, approval and order, and colours them by the step that the
 * caller says is current. It holds no state of its own, so the caller has to move currentStep on.
 */
import { useIntl } from 'react-intl'
import { Icon, SizableText, XStack } from '@components/index'
import { EApproveType } from '@shared/enums/earn'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The values match the numbers written in front of the two texts, but those are fixed strings and
 * don't follow a change here.
 */
export enum EStakeProgressStep {
  approve = 1,
  deposit = 2,
}

/** The two steps of an order that needs leave first. */
export function StakeProgress({
  currentStep,
  approveType,
  orderText = ETranslations.earn_deposit,
}: {
  currentStep: EStakeProgressStep
  /** Without it, there is one step only. */
  approveType?: EApproveType
  /** What the second step is called. */
  orderText?: ETranslations
}) {
  const { formatMessage } = useIntl()
  // Has to stay below useIntl: hooks must run in every render, also when approveType comes or
  // goes.
  if (!approveType) return null
  const approveText =
    approveType === EApproveType.Permit ? ETranslations.earn_approve_permit : ETranslations.global_approve
  // Turns the first step green with a check mark, and wakes the arrow and the second step from
  // their muted colours.
  const isApproved = currentStep === EStakeProgressStep.deposit
  return (
    <XStack alignItems="center" justifyContent="center" flexWrap="wrap" columnGap="$2">
      <XStack alignItems="center" gap="$1">
        <SizableText size="$bodyMdMedium" color={isApproved ? '$textSuccess' : '$text'}>
          {`1. ${formatMessage({ id: approveText })}`}
        </SizableText>
        {isApproved && <Icon name="CheckRadioOutline" size="$4" color="$iconSuccess" />}
      </XStack>
      <Icon name="ArrowRightOutline" size="$4" color={isApproved ? '$icon' : '$iconSubdued'} />
      <SizableText size="$bodyMdMedium" color={isApproved ? '$text' : '$textDisabled'}>
        {`2. ${formatMessage({ id: orderText })}`}
      </SizableText>
    </XStack>
  )
}
