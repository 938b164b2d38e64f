import { useIntl } from 'react-intl'
import { Anchor, EStepItemStatus, SizableText, XStack, YStack } from '@components/index'
import { StepMark } from '@kit/components/StepMark/StepMark'
import { ETranslations } from '@shared/locale/ETranslations'

type VerifyHashRowProps = {
  title: string
  isMatch: boolean
  /** The build, for the user to compare with what is published. */
  result: string
  /** Where the user can read about it. */
  releaseUrl?: string
}

/** Whether one part of a device is as its maker published it. */
export function VerifyHashRow({ title, isMatch, result, releaseUrl }: VerifyHashRowProps) {
  const { formatMessage } = useIntl()
  const renderResult = () => {
    if (!isMatch) {
      return (
        <SizableText color="$textCritical">{formatMessage({ id: ETranslations.global_failed })}</SizableText>
      )
    }
    return releaseUrl ? (
      <Anchor href={releaseUrl} color="$textSuccess" textDecorationLine="underline">
        {result}
      </Anchor>
    ) : (
      <SizableText color="$textSubdued">{result}</SizableText>
    )
  }
  return (
    <XStack role="listitem" gap="$3">
      <StepMark status={isMatch ? EStepItemStatus.Done : EStepItemStatus.Failed} />
      <YStack flex={1}>
        <SizableText size="$bodyLgMedium">{title}</SizableText>
        {renderResult()}
      </YStack>
    </XStack>
  )
}
