/*
 * Renders numbered instructions for the other device, with the menu paths that lead to the
 * transfer placed under the second step. The texts are translation ids until they are rendered, so
 * they follow the current language.
 */
import { useIntl } from 'react-intl'
import { SizableText, Stack, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * The order makes the numbers, from index 0 shown as 1. The ids serve as keys as well, so none may
 * occur twice.
 */
const steps = [
  ETranslations.transfer_qr_step1,
  ETranslations.transfer_qr_step2,
  ETranslations.transfer_qr_step3,
]

/** With wallets, and without. */
const waysThere = [
  [ETranslations.global_settings, ETranslations.settings_backup, ETranslations.vudad_transfer_move],
  [
    ETranslations.onboarding_get_started,
    ETranslations.onboarding_add_existing,
    ETranslations.vudad_transfer_from_other,
  ],
]

/** What to do on the other device. */
export function VudadTransferHomeSteps() {
  // Each path is translated label by label and joined, three labels making two arrows. Its first
  // label is the key, so the paths must begin differently.
  const { formatMessage } = useIntl()
  return (
    <YStack role="list" gap="$3">
      {steps.map((id, index) => (
        <XStack key={id} role="listitem" gap="$3">
          <Stack
            width="$6"
            height="$6"
            flexShrink={0}
            alignItems="center"
            justifyContent="center"
            borderRadius="$full"
            bg="$bgStrong"
          >
            <SizableText size="$bodySmMedium">{index + 1}</SizableText>
          </Stack>
          <YStack flex={1} gap="$1">
            <SizableText size="$bodyLg">{formatMessage({ id })}</SizableText>
            {id === ETranslations.transfer_qr_step2 &&
              waysThere.map((way) => (
                <SizableText key={way[0]} size="$bodyMd" color="$textSubdued">
                  {way.map((label) => formatMessage({ id: label })).join(' → ')}
                </SizableText>
              ))}
          </YStack>
        </XStack>
      ))}
    </YStack>
  )
}
