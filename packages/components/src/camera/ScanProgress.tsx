import { useIntl } from 'react-intl'
import { ETranslations } from '@shared/locale/ETranslations'
import { SizableText } from '../primitives/SizableText'
import { YStack } from '../primitives/stacks'
import { Progress } from '../status/Progress'

/** How much of an animated code has been read, from 0 to 1. */
export function ScanProgress({ progress }: { progress: number }) {
  const { formatMessage } = useIntl()
  return (
    <YStack
      position="absolute"
      bottom="$3"
      left="$3"
      right="$3"
      gap="$2"
      p="$3.5"
      borderRadius="$3"
      bg="$bgApp"
    >
      <SizableText size="$bodyMdMedium" fontVariant="tabular-nums">
        {formatMessage({ id: ETranslations.scan_progress }, { percent: Math.floor(progress * 100) })}
      </SizableText>
      <Progress size="medium" value={progress * 100} />
    </YStack>
  )
}
