import { Alert, SizableText, YStack } from '@components/index'
import type { Question } from '../firmware/DeviceSide'
import { LongScreen } from './LongScreen'

/** What the owner agrees to, as the device has read it. */
export const QuestionScreen = ({ question: { title, rows, warning } }: { question: Question }) => (
  <LongScreen title={title}>
    {warning && <Alert type="warning" title={warning} />}
    {rows.map(({ label, value }, index) => (
      <YStack key={index} gap="$0.5">
        <SizableText size="$bodySm" color="$textSubdued">
          {label}
        </SizableText>
        <SizableText fontFamily="$monoMedium" whiteSpace="pre-wrap">
          {value}
        </SizableText>
      </YStack>
    ))}
  </LongScreen>
)
