import { wordlist } from '@scure/bip39/wordlists/english.js'
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, SizableText, Stack, XStack, YStack } from '@components/index'
import { useForgetWhenLeft } from '@kit/hooks/useForgetWhenLeft'
import { ETranslations } from '@shared/locale/ETranslations'
import { dotWeights } from './mnemonicToDotMapValues'

/** Tells the word of a plate's row by the numbers above its dots. They have no test ids, which a log would hold. */
export function DotReader() {
  const { formatMessage } = useIntl()
  const [number, setNumber] = useState(0)
  useForgetWhenLeft(() => setNumber(0))
  const word = wordlist[number - 1]
  return (
    <YStack gap="$3" p="$4" borderRadius="$4" bg="$bgSubdued">
      {[0, 4, 8].map((from) => (
        <XStack key={from} gap="$2">
          {dotWeights.slice(from, from + 4).map((weight) => {
            const isOn = (number & weight) !== 0
            return (
              <Stack
                key={weight}
                role="button"
                aria-pressed={isOn}
                flex={1}
                height={52}
                alignItems="center"
                justifyContent="center"
                gap="$1"
                borderRadius="$2.5"
                borderWidth={1}
                borderColor={isOn ? '$borderStrong' : '$border'}
                bg="$bgApp"
                pressStyle={{ bg: '$bgActive' }}
                onPress={() => setNumber(number ^ weight)}
              >
                <SizableText size="$bodySm" color="$textSubdued" fontVariant="tabular-nums">
                  {weight}
                </SizableText>
                <Stack width={12} height={12} borderRadius="$full" bg={isOn ? '#299764' : '$neutral4'} />
              </Stack>
            )
          })}
        </XStack>
      ))}
      <XStack alignItems="center" justifyContent="space-between" gap="$3" minHeight={44}>
        <SizableText aria-live="polite" flex={1} size="$headingLg">
          {word
            ? formatMessage({ id: ETranslations.dorvek_word_of_number }, { number, word })
            : formatMessage({
                id: number ? ETranslations.dorvek_no_word : ETranslations.dorvek_press_numbers,
              })}
        </SizableText>
        {number > 0 && (
          <Button variant="tertiary" onPress={() => setNumber(0)}>
            {formatMessage({ id: ETranslations.global_clear })}
          </Button>
        )}
      </XStack>
    </YStack>
  )
}
