import { useCallback, useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import type { View } from 'react-native'
import { Button, SizableText, Stack, YStack } from '@components/index'
import { useForgetWhenLeft } from '@kit/hooks/useForgetWhenLeft'
import { ETranslations } from '@shared/locale/ETranslations'

type CoveredPhraseProps = {
  label: string
  /** Called when the user wants to see the words. */
  readWords: () => Promise<string[]>
  onReveal?: () => void
  renderWords: (words: string[]) => ReactNode
  /** Takes their place until then. */
  cover: ReactNode
}

/** Shows a phrase when the user asks for it. It is gone when the page is left or covered. */
export function CoveredPhrase({ label, readWords, onReveal, renderWords, cover }: CoveredPhraseProps) {
  const intl = useIntl()
  const [words, setWords] = useState<string[]>()
  useForgetWhenLeft(() => setWords(undefined))

  const reveal = async () => {
    setWords(await readWords())
    onReveal?.()
  }
  // The button that had the focus is gone.
  const takeFocus = useCallback((box: View | null) => box?.focus(), [])
  if (words) {
    return (
      <Stack ref={takeFocus} role="group" aria-label={label} tabIndex={-1} outlineStyle="none">
        {renderWords(words)}
      </Stack>
    )
  }
  return (
    <Stack>
      <Stack aria-hidden opacity={0.5}>
        {cover}
      </Stack>
      <YStack
        position="absolute"
        inset={0}
        alignItems="center"
        justifyContent="center"
        // In a small window the middle lies below its edge.
        $xs={{ justifyContent: 'flex-start' }}
        gap="$4"
        p="$5"
        backdropFilter="blur(6px)"
      >
        <SizableText textAlign="center">
          {intl.formatMessage({ id: ETranslations.onboarding_phrase_hidden_desc })}
        </SizableText>
        <Button icon="EyeOutline" onPress={reveal}>
          {intl.formatMessage({ id: ETranslations.onboarding_phrase_show })}
        </Button>
      </YStack>
    </Stack>
  )
}
