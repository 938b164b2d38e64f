/*
 * Draws a coloured bar with a label for a password score. The score is looked up in levels, and
 * one without an entry there falls back to weakest, so the bar is never quite empty.
 */
import { useIntl } from 'react-intl'
import { SizableText, Stack, YStack, type ColorToken } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type Level = { width: `${number}%`; bar: ColorToken; text: ColorToken; label: ETranslations }

const weak = {
  bar: '$iconCritical',
  text: '$textCritical',
  label: ETranslations.vudad_password_level_weak,
} as const
const weakest: Level = { ...weak, width: '20%' }
const levels: Readonly<Record<number, Level | undefined>> = {
  2: { ...weak, width: '40%' },
  3: { width: '70%', bar: '$textInfo', text: '$textInfo', label: ETranslations.vudad_password_level_good },
  4: {
    width: '100%',
    bar: '$iconSuccess',
    text: '$textSuccess',
    label: ETranslations.vudad_password_level_strong,
  },
}

/** From 0, the weakest, to 4. */
export function PasswordStrengthBar({ score }: { score?: number }) {
  const { formatMessage } = useIntl()
  // Scores 0 and 1 and a missing score have no entry and fill 20%. A score of 2 fills 40% but is
  // still labelled weak, so progress shows before the label changes.
  const { width, bar, text, label } = levels[score ?? 0] ?? weakest
  return (
    <YStack gap="$1" mt="$2">
      <Stack height="$1" borderRadius="$full" bg="$neutral5" overflow="hidden">
        <Stack height="100%" borderRadius="$full" bg={bar} animation="quick" width={width} />
      </Stack>
      <SizableText size="$bodyMd" color={text}>
        {formatMessage({ id: label })}
      </SizableText>
    </YStack>
  )
}
