/*
 * Draws a keypad whose text is held by the caller. A key press hands `onChange` the text with the
 * key's value added, and the delete button hands it the text without its last character. The
 * layout comes in through `rows`, so another set of keys needs no change here.
 */
import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { focusRing, IconButton, Stack, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * `value` is what a press adds and also the React key, so it has to be unique within its row.
 * `label` names the key for screen readers where the face doesn't do so.
 */
type KeypadKey = { value: string; label?: string; face: ReactNode }

type KeypadProps = {
  value: string
  onChange: (value: string) => void
  /** Row by row; nothing stands where one is missing. */
  rows: readonly (readonly (KeypadKey | undefined)[])[]
}

/**
 * The limit is applied after a key is added: at 50 characters another press gives the same 50
 * again.
 */
const longest = 50

/** Keys to press in place of the phone's keyboard. What was typed is shown as dots. */
export function Keypad({ value, onChange, rows }: KeypadProps) {
  const { formatMessage } = useIntl()
  // The dots are aligned to the end and clipped at 70% of the width, so a long entry keeps its
  // newest dots in view. Screen readers get the count in its label instead.
  return (
    <YStack gap="$2">
      <XStack height="$11" alignItems="center" justifyContent="center">
        <XStack
          role="status"
          aria-label={formatMessage({ id: ETranslations.hardware_pin_typed }, { count: value.length })}
          gap="$2"
          maxWidth="70%"
          overflow="hidden"
          justifyContent="flex-end"
        >
          {[...value].map((_, index) => (
            <Stack key={index} width="$2.5" height="$2.5" flexShrink={0} borderRadius="$full" bg="$text" />
          ))}
        </XStack>
        {value !== '' && (
          <IconButton
            position="absolute"
            right={0}
            variant="tertiary"
            icon="BackspaceOutline"
            title={formatMessage({ id: ETranslations.global_delete })}
            onPress={() => onChange(value.slice(0, -1))}
          />
        )}
      </XStack>
      {rows.map((row, rowIndex) => (
        <XStack key={rowIndex} gap="$2">
          {row.map((key, columnIndex) =>
            key ? (
              <Stack
                key={key.value}
                role="button"
                aria-label={key.label}
                flex={1}
                height={52}
                alignItems="center"
                justifyContent="center"
                borderRadius="$3"
                bg="$bgStrong"
                hoverStyle={{ bg: '$bgStrongActive' }}
                pressStyle={{ bg: '$bgStrongActive' }}
                focusVisibleStyle={focusRing}
                onPress={() => onChange((value + key.value).slice(0, longest))}
              >
                {key.face}
              </Stack>
            ) : (
              <Stack key={columnIndex} flex={1} />
            ),
          )}
        </XStack>
      ))}
    </YStack>
  )
}
