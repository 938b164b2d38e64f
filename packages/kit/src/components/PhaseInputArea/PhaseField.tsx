import type { Ref } from 'react'
import { useIntl } from 'react-intl'
import type { TextInput } from 'react-native'
import { SizableText, Stack, TextArea, type InputProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

type PhaseFieldProps = Pick<
  InputProps,
  'value' | 'onChangeText' | 'onFocus' | 'onBlur' | 'onKeyPress' | 'secureTextEntry' | 'error'
> & {
  ref?: Ref<TextInput>
  /** Of its word, counted from 0. */
  index: number
}

/** One word of a phrase. Of several lines, because a field of one line would join the lines of a pasted list. */
export function PhaseField({ index, ...props }: PhaseFieldProps) {
  const intl = useIntl()
  const number = index + 1
  return (
    <Stack justifyContent="center">
      <TextArea
        aria-label={intl.formatMessage({ id: ETranslations.onboarding_phrase_word }, { number })}
        numberOfLines={1}
        clearClipboardOnPaste
        pl="$9"
        pr="$1"
        py="$2.5"
        overflow="hidden"
        autoCapitalize="none"
        autoComplete="off"
        autoCorrect={false}
        spellCheck={false}
        {...props}
      />
      <SizableText
        aria-hidden
        position="absolute"
        left="$3"
        color="$textSubdued"
        fontVariant="tabular-nums"
        pointerEvents="none"
      >
        {number}
      </SizableText>
    </Stack>
  )
}
